using Avalonia.Controls;
using Avalonia.Input.Platform;
using Avalonia.Platform.Storage;

namespace Mochuan.Client.Ui;

/// <summary>What the client asks of the desktop that it runs on.</summary>
public static class NativeUtilsWrapper
{
    static TopLevel? Window => TopLevel.GetTopLevel(AppUIManager.Inst.Stage);

    public static void CopyToClipBoard(string text)
    {
        _ = Window?.Clipboard?.SetTextAsync(text);
        Tips.Show(StrUtil.GetStr("已复制"));
    }

    /// <summary>Opens the address in the player's browser. Where there is none, it can be copied.</summary>
    public static void OpenURLWithExteralExplore(string url)
    {
        if (UtilityTools.OpenURL(url))
            return;
        NewAlert.ShowAlert(
            StrUtil.GetStr("没有找到浏览器，可以复制网址，在其他设备上打开"),
            AlertType.OK_CANCEL,
            answer =>
            {
                if (answer == BaseBox.EnumButtonClick.OK)
                    CopyToClipBoard(url);
            },
            OkBtnText: "复制");
    }

    /// <summary>Lets the player choose a picture: the path of its file, or null when they think better of it.</summary>
    public static async Task<string?> OpenPhotoPicker()
    {
        if (Window?.StorageProvider is not { CanOpen: true } storage)
            return null;
        var chosen = await storage.OpenFilePickerAsync(new FilePickerOpenOptions
        {
            Title = StrUtil.GetStr("选择图片"),
            FileTypeFilter = [FilePickerFileTypes.ImageAll],
        });
        return chosen.FirstOrDefault()?.TryGetLocalPath();
    }
}
