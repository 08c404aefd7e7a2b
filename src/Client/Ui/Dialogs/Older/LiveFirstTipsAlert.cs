namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The hint at the list of live games, which only a version in store review shows.</summary>
public static class LiveFirstTipsAlert
{
    const string Storage_Open_State = "LiveFirstTipsAlert_Storage_Open_State";

    public static void Show()
    {
        if (AppData.Inst.CurrentUIStyle == AppUIStyleType.IosPreview)
            OneTimeHint.Show(Storage_Open_State, new(Stage.Units.Width / 2, Stage.Units.Height / 3), "点击对局即可观看直播");
    }
}
