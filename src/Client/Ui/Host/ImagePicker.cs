namespace Mochuan.Client.Ui;

/// <summary>Lets the player pick one picture, and hands it to the view that is open for that purpose.</summary>
public sealed class ImagePicker : SingletonBase<ImagePicker>
{
    ImagePickerType imagePickerType;

    static IImagePickerReceiver? Receiver => WindowManger.Inst.FindAll<FGUIWindowBaseView>()
        .Prepend<object?>(SceneMgr.Inst.CurrentScene)
        .OfType<IImagePickerReceiver>()
        .LastOrDefault(view => view.Purpose == Inst.imagePickerType);

    public static void Open(ImagePickerType type)
    {
        Inst.imagePickerType = type;
        if (!NativeUtilsWrapper.IsPhone || NativeUtilsWrapper.UseAndroidPhotoPicker || GlobalView.DelayCheckSave())
            NativeUtilsWrapper.OpenPhotoPicker(nameof(OnImagePicked), nameof(OnImagePickCancel));
    }

    internal static void OnImagePicked(string path)
    {
        if (File.Exists(path))
        {
            Receiver?.ShowScreenShotView(path);
            return;
        }
        OnImagePickCancel();
        if (path.Length > 0)
            Tips.Show(StrUtil.GetStr("文件不存在"));
    }

    internal static void OnImagePickCancel()
    {
        if (Inst.imagePickerType == ImagePickerType.ChangeHead)
            Receiver?.ShowScreenShotView("");
    }
}
