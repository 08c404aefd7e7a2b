using Avalonia.Input.Platform;

namespace Mochuan.Client.Features.Share;

/// <summary>Stands in for the messaging apps, which exist for phones only: a link is copied, a picture saved.</summary>
public sealed class DesktopShare : SessionSingleton<DesktopShare>
{
    /// <summary>Asks where to save a file of this name; null when the user cancels. Tests replace the system's dialog.</summary>
    public Func<string, Task<Stream?>> ChooseFile { get; set; } = AskForFile;

    static TopLevel? Window => TopLevel.GetTopLevel(AppUIManager.Inst.Stage);

    /// <summary>Tells the user that nothing was shared; always false.</summary>
    public static bool Failed()
    {
        Tips.Show(StrUtil.GetStr("分享失败，请稍后重试"));
        return false;
    }

    public Task<bool> CopyLink(string link) => Attempt(StrUtil.GetStr("链接已复制，粘贴给好友即可"), async () =>
    {
        if (link.Length == 0 || Window?.Clipboard is not { } clipboard)
            return Failed();
        await clipboard.SetTextAsync(link);
        return true;
    });

    /// <param name="ending">Of the file's name, such as ".jpg".</param>
    /// <param name="picture">The file's content.</param>
    public Task<bool> SavePicture(string ending, byte[] picture) => Attempt(StrUtil.GetStr("图片已保存"), async () =>
    {
        // Windows takes no colons in a name.
        var name = FormattableString.Invariant($"{StrUtil.GetStr("墨川围棋")} {World.Current.Now:yyyy-MM-dd HH.mm.ss}{ending}");
        await using var file = await ChooseFile(name);
        if (file is null)
            return false;
        await file.WriteAsync(picture);
        return true;
    });

    static async Task<bool> Attempt(string success, Func<Task<bool>> share)
    {
        try
        {
            var isShared = await share();
            if (isShared)
                Tips.Show(success);
            return isShared;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or TimeoutException or NotSupportedException)
        {
            Log.Error($"Nothing was shared: {error.Message}");
            return Failed();
        }
    }

    static async Task<Stream?> AskForFile(string name)
    {
        if (Window?.StorageProvider is not { CanSave: true } storage)
            throw new NotSupportedException("This desktop has no file dialog.");
        var ending = Path.GetExtension(name);
        using var file = await storage.SaveFilePickerAsync(new()
        {
            Title = StrUtil.GetStr("保存图片"),
            SuggestedFileName = name,
            // For a name that the user writes without an ending.
            DefaultExtension = ending.TrimStart('.'),
            FileTypeChoices = [new(StrUtil.GetStr("图片")) { Patterns = ["*" + ending] }],
            ShowOverwritePrompt = true,
        });
        return file is null ? null : await file.OpenWriteAsync();
    }
}
