using Avalonia;
using Avalonia.Controls;
using Avalonia.Threading;
using Mochuan.Client.App;
using Mochuan.Client.Ui;
using Mochuan.Client.Util;
using Mochuan.Client.Web;
using Mochuan.Practice;
using Mochuan.Runtime;

namespace Mochuan.Desktop;

static class Program
{
    [STAThread]
    static int Main(string[] args)
    {
        if (Arguments.Parse(args) is not { } arguments)
        {
            Console.Error.WriteLine(Arguments.Usage);
            return 2;
        }
        if (arguments.Serve is { } sharedFolder)
        {
            PracticeServer.Serve(sharedFolder, PackagedFiles.Open).GetAwaiter().GetResult();
            return 0;
        }

        var data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "mochuan");
        var world = new World(new Folders(Path.Combine(data, "profiles", arguments.Profile), Path.Combine(data, "shared"), PackagedFiles.Open));
        world.Settle();
        if (arguments.Language is { } language)
            world.Preferences.SetText(LanguageLoader.Preference, language.ToString("D"));

        AppBuilder.Configure<ClientApplication>().UsePlatformDetect().With(LinuxOptions()).Start((application, _) => OpenWindow(application, world), args);
        return 0;
    }

    static X11PlatformOptions LinuxOptions() => new()
    {
        // Without a graphics card OpenGL is imitated: that costs a hundred milliseconds at the start and 45 MB, and draws no faster.
        RenderingMode = Directory.Exists("/dev/dri") ? [X11RenderingMode.Glx, X11RenderingMode.Software] : [X11RenderingMode.Software],
        // With the last picture kept, only what has changed is drawn again.
        UseRetainedFramebuffer = true,
        // Names and chat are written with an input method, whatever language the desktop speaks.
        EnableIme = true,
    };

    static void OpenWindow(Application application, World world)
    {
        // A fault in one click must not end a running game.
        Dispatcher.UIThread.UnhandledException += (_, fault) =>
        {
            ConsoleLog.Write(LogKind.Exception, fault.Exception.ToString());
            fault.Handled = true;
        };
        var stage = new Stage();
        var window = new ClientWindow(world, stage);
        var service = ServiceSettings.Inst.IsPractice ? HoldPracticeService(world.Folders.Shared, window) : Task.FromResult(true);
        AppRoot.Inst.Start(stage, service, window.Close);
        application.Run(window);
    }

    /// <summary>The practice service runs for as long as somebody holds a link to it: here the window does.</summary>
    static Task<bool> HoldPracticeService(string sharedFolder, Window window)
    {
        var link = new PracticeLink(sharedFolder, PracticeLink.StartProcess);
        window.Closed += (_, _) => link.Dispose();
        return link.Open(TimeSpan.FromSeconds(10));
    }
}
