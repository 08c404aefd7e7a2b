using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.ApplicationLifetimes;
using Avalonia.Headless;
using Avalonia.Layout;
using Avalonia.Media.Imaging;
using Avalonia.Threading;
using Mochuan.Client.Ui;

namespace Mochuan.Gallery;

/// <summary>Shows one template in a window, or writes its picture to a file.</summary>
static class Program
{
    const string Usage = """
        gallery TEMPLATE [--page CONTROLLER=NUMBER]... [--language NAME] [--scale 1] [--png FILE]
        TEMPLATE is an address such as ui://Common/Alert, or a screen's name such as FGUIPrefabs/GoGameScene.
        """;

    [STAThread]
    static int Main(string[] args)
    {
        if (args.Length == 0 || args[0].StartsWith("--", StringComparison.Ordinal))
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }
        var options = Options(args[1..]).ToLookup(option => option.Name, option => option.Value);
        var picture = options["png"].FirstOrDefault();
        var scale = double.Parse(options["scale"].FirstOrDefault("1"));
        var app = AppBuilder.Configure<ClientApplication>();
        if (picture == null)
        {
            app.UsePlatformDetect().Start(Open, args);
            return 0;
        }
        app.UseSkia().UseHarfBuzz().UseHeadless(new AvaloniaHeadlessPlatformOptions { UseHeadlessDrawing = false }).SetupWithoutStarting();
        var window = Make(args[0], options, scale);
        window.Show();
        Dispatcher.UIThread.RunJobs();
        window.CaptureRenderedFrame()!.Save(picture, new PngBitmapEncoderOptions());
        return 0;

        void Open(Application application, string[] _)
        {
            var shown = Make(args[0], options, 0.6);
            shown.Show();
            application.Run(shown);
        }
    }

    static Window Make(string address, ILookup<string, string> options, double scale)
    {
        var template = Template.Load(address);
        foreach (var page in options["page"].Select(text => text.Split('=')))
            template.Pages(page[0]).Page = int.Parse(page[1]);
        template.HorizontalAlignment = HorizontalAlignment.Center;
        template.VerticalAlignment = VerticalAlignment.Center;
        var stage = new Stage();
        stage.Show(template, WindowLevel.Scene);
        return new Window
        {
            Title = address,
            Content = stage,
            Width = Stage.Units.Width * scale,
            Height = Stage.Units.Height * scale,
        };
    }

    static IEnumerable<(string Name, string Value)> Options(string[] args)
    {
        for (var i = 0; i + 1 < args.Length; i += 2)
            yield return (args[i].TrimStart('-'), args[i + 1]);
    }
}
