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
