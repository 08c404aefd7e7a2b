using Avalonia;
using Avalonia.Controls;
using Mochuan.Client.Ui;
using Mochuan.Client.Util;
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
            return Serve(sharedFolder);

        AppBuilder.Configure<ClientApplication>()
            .UsePlatformDetect()
            .Start((application, _) => OpenWindow((ClientApplication)application, arguments), args);
        return 0;
    }

    static void OpenWindow(ClientApplication application, Arguments arguments)
    {
        var data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "mochuan");
        var world = new World(new Folders(
            Path.Combine(data, "profiles", arguments.Profile), Path.Combine(data, "shared"), PackagedFiles.Open));
        world.Settle();
        var window = new ClientWindow(world, new Stage());
        application.Run(window);
    }

    static int Serve(string sharedFolder) => 0;
}
