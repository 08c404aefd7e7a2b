using Avalonia.Input.Platform;
using Avalonia.Platform.Storage;

namespace Mochuan.Client.Ui;

/// <summary>A desktop as the host. What it lacks (app markets, a vibrator) is not in its table and does nothing.</summary>
public sealed class DesktopHost : IHost
{
    static readonly Dictionary<(string Class, string Method), Func<object[], object?>> Methods = new()
    {
        [(IHost.MainActivity, "CheckCameraPremission")] = _ => NativeUtilsWrapper.Granted,
        [(IHost.MainActivity, "CheckExternalStoragePremission")] = _ => NativeUtilsWrapper.Granted,
        [(IHost.MainActivity, "GetCameraPremission")] = Grant,
        [(IHost.MainActivity, "GetExternalStoragePremission")] = Grant,
        [(IHost.PermissionTool, "IsNotificationEnabled")] = _ => ServiceSettings.Inst.IsPractice,
        [(IHost.MainActivity, "OpenBrowser")] = arguments => UtilityTools.OpenURL((string)arguments[0]),
        [(IHost.MainActivity, "CopyToClipBoard")] = arguments => Window?.Clipboard?.SetTextAsync((string)arguments[0]),
        [(IHost.MainActivity, "InstallApp")] = arguments => ShowFolderOf((string)arguments[0]),
        [(IHost.MainActivity, "OpenPhotoPicker")] = arguments => PickPicture((string)arguments[0], (string)arguments[1]),
        [(IHost.MainActivity, "openCloudFaceService")] = arguments => PracticeKits.CheckFace((string)arguments[1]),
        [(IHost.Parlo, "CanPay")] = _ => PracticeKits.AreInstalled,
        [(IHost.Parlo, "ParloPay")] = arguments => PracticeKits.Pay((string)arguments[2]),
        [(IHost.MainActivity, "isAlipayInstalled")] = _ => PracticeKits.AreInstalled,
        [(IHost.MainActivity, "alipay")] = arguments => PracticeKits.Pay((string)arguments[1]),
        [(IHost.MainActivity, "HasAD")] = _ => PracticeKits.AreInstalled,
        [(IHost.MainActivity, "ShowSplashAD")] = _ => PracticeKits.ShowAdvert(null),
        [(IHost.MainActivity, "ShowRewardAD")] = _ => PracticeKits.ShowAdvert("OnAdvertiseReward"),
    };

    /// <summary>Not every desktop makes the file dialog modal, and a second click must not open another.</summary>
    static Task picking = Task.CompletedTask;

    static TopLevel? Window => TopLevel.GetTopLevel(AppUIManager.Inst.Stage);

    public object? Call(string hostClass, string method, params object[] arguments) =>
        Methods.GetValueOrDefault((hostClass, method))?.Invoke(arguments);

    static object? Grant(object[] request) => Answer("OnRequestPermissionsResult", $"{request[0]}^{NativeUtilsWrapper.Granted}");

    /// <summary>Deferred: the caller may not be listening yet.</summary>
    internal static object? Answer(string method, string payload)
    {
        World.Current.Post(() => HostCallbacks.Receive(method, payload));
        return null;
    }

    /// <summary>A downloaded package is shown, never run.</summary>
    static bool ShowFolderOf(string file)
    {
        Window?.Launcher.LaunchDirectoryInfoAsync(new FileInfo(file).Directory!).Forget();
        return Window is not null;
    }

    static object? PickPicture(string picked, string cancelled)
    {
        if (picking.IsCompleted)
            (picking = ShowPicker(picked, cancelled)).Forget();
        return null;
    }

    static async Task ShowPicker(string picked, string cancelled)
    {
        var all = FilePickerFileTypes.ImageAll;
        var pictures = new FilePickerFileType(StrUtil.GetStr("图片"))
        {
            Patterns = all.Patterns,
            MimeTypes = all.MimeTypes,
            AppleUniformTypeIdentifiers = all.AppleUniformTypeIdentifiers,
        };
        var options = new FilePickerOpenOptions { Title = StrUtil.GetStr("选择图片"), FileTypeFilter = [pictures] };
        var chosen = Window?.StorageProvider is { CanOpen: true } storage ? await storage.OpenFilePickerAsync(options) : [];
        var path = chosen is [var file, ..] ? file.TryGetLocalPath() : null;
        Answer(path is null ? cancelled : picked, path ?? "");
    }
}
