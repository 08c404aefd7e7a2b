using System.Diagnostics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Layout;
using Avalonia.Media.Imaging;
using Avalonia.Threading;
using Mochuan.Client.App;
using Mochuan.Client.Ui;
using Mochuan.Client.Util;
using Mochuan.Runtime;

namespace Mochuan.Gallery;

/// <summary>Shows one template in a window, or writes its picture to a file.</summary>
static class Program
{
    const string Usage = """
        gallery TEMPLATE [--page CONTROLLER=NUMBER]... [--language NAME] [--scale NUMBER] [--png FILE]
        TEMPLATE is "parts", "boards", an address such as ui://Common/Alert, or a screen's name such as FGUIPrefabs/GoGameScene.
        LANGUAGE is English, Japanese, Korean, ChineseTraditional or ChineseSimplified.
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
        var folder = Directory.CreateTempSubdirectory("gallery").FullName;
        using var world = new World(new Folders(folder, folder, PackagedFiles.Open));
        using var _ = world.Enter();
        var language = Enum.Parse<UILanguage>(options["language"].FirstOrDefault(nameof(UILanguage.ChineseSimplified)), ignoreCase: true);
        world.Preferences.SetText(LanguageLoader.Preference, $"{language:D}");

        var app = AppBuilder.Configure<ClientApplication>();
        if (options["png"].FirstOrDefault() is { } picture)
        {
            app.UseSkia().UseHarfBuzz().UseHeadless(new AvaloniaHeadlessPlatformOptions { UseHeadlessDrawing = false }).SetupWithoutStarting();
            var window = Make(args[0], options, 1);
            window.Show();
            Settle();
            window.CaptureRenderedFrame()!.Save(picture, new PngBitmapEncoderOptions());
        }
        else
        {
            app.UsePlatformDetect().Start((application, _) =>
            {
                var window = Make(args[0], options, 0.6);
                var clock = Stopwatch.StartNew();
                var frames = new DispatcherTimer(TimeSpan.FromSeconds(World.FrameSeconds), DispatcherPriority.Normal, (_, _) => world.Tick(clock.Elapsed));
                frames.Start();
                window.Show();
                application.Run(window);
            }, args);
        }
        Directory.Delete(folder, recursive: true);
        return 0;
    }

    /// <summary>Lets layout and the short animations that begin with it run to their end.</summary>
    static void Settle()
    {
        for (var i = 0; i < 20; i++)
        {
            Dispatcher.UIThread.RunJobs();
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            Thread.Sleep(10);
        }
    }

    static Window Make(string address, ILookup<string, string> options, double scale)
    {
        scale = double.Parse(options["scale"].FirstOrDefault($"{scale}"));
        var stage = new Stage();
        AppUIManager.Inst.Stage = stage;
        stage.BackKey += StackEixtUIManger.Inst.DealHandler;
        if (Samples.ByName.TryGetValue(address, out var open))
            open();
        else
            stage.Show(address switch { "parts" => new Parts(), "boards" => new Boards(), _ => Template(address, options["page"]) }, WindowLevel.Scene);
        return new Window { Title = address, Content = stage, Width = Stage.Units.Width * scale, Height = Stage.Units.Height * scale };
    }

    static Template Template(string address, IEnumerable<string> pages)
    {
        var template = Client.Ui.Template.Load(address);
        foreach (var page in pages.Select(text => text.Split('=')))
            template.Pages(page[0]).Page = int.Parse(page[1]);
        if (!address.StartsWith("ui:", StringComparison.Ordinal))
            return template;
        template.HorizontalAlignment = HorizontalAlignment.Center;
        template.VerticalAlignment = VerticalAlignment.Center;
        return template;
    }

    static IEnumerable<(string Name, string Value)> Options(string[] args)
    {
        for (var i = 0; i + 1 < args.Length; i += 2)
            yield return (args[i].TrimStart('-'), args[i + 1]);
    }
}
