using System.Diagnostics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Headless;
using Avalonia.Media.Imaging;
using Avalonia.Threading;
using Mochuan.Client.App;
using Mochuan.Client.Ui;
using Mochuan.Client.Util;
using Mochuan.Runtime;

namespace Mochuan.Gallery;

/// <summary>Shows templates and samples side by side in a window, or writes their picture to a file.</summary>
static class Program
{
    const int MostColumns = 5;
    const double Gap = 8, WidestPicture = 2000, WindowScale = 0.6;

    const string Usage = """
        gallery NAME... [--page CONTROLLER=NUMBER]... [--language LANGUAGE]... [--scale NUMBER] [--png FILE]
        gallery --list
        NAME is one of the list; * stands for anything, as in 'alert-*'. Several names and languages are shown side by side.
        LANGUAGE is English, Japanese, Korean, ChineseTraditional or ChineseSimplified.
        """;

    [STAThread]
    static int Main(string[] args)
    {
        if (args is ["--list"])
        {
            Console.WriteLine(string.Join('\n', Catalogue.Names));
            return 0;
        }
        var patterns = args.TakeWhile(word => !word.StartsWith("--", StringComparison.Ordinal)).ToList();
        var options = args.Skip(patterns.Count).Chunk(2).ToLookup(pair => pair[0].TrimStart('-'), pair => pair[^1]);
        var languages = options["language"].DefaultIfEmpty(nameof(UILanguage.ChineseSimplified))
            .Select(name => Enum.Parse<UILanguage>(name, ignoreCase: true));
        var wanted = languages.SelectMany(language => patterns.SelectMany(Catalogue.Find).Select(name => (name, language))).ToList();
        if (wanted.Count == 0)
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }

        var folder = Directory.CreateTempSubdirectory("gallery").FullName;
        var tiles = wanted.Select((tile, i) => new Tile(tile.name, NewWorld(Path.Combine(folder, $"{i}"), tile.language))).ToList();
        using (tiles[0].World.Enter())
        {
            var app = AppBuilder.Configure<ClientApplication>();
            if (options["png"].FirstOrDefault() is { } picture)
                Photograph(app, () => Make(tiles, options, 1), picture);
            else
                app.UsePlatformDetect().Start((application, _) => Run(application, Make(tiles, options, WindowScale), tiles), args);
        }
        tiles.ForEach(tile => tile.World.Dispose());
        Directory.Delete(folder, recursive: true);
        return 0;
    }

    static World NewWorld(string folder, UILanguage language)
    {
        var world = new World(new Folders(folder, folder, PackagedFiles.Open));
        world.Preferences.SetText(LanguageLoader.Preference, $"{language:D}");
        return world;
    }

    static void Photograph(AppBuilder app, Func<Window> make, string picture)
    {
        app.UseSkia().UseHarfBuzz().UseHeadless(new AvaloniaHeadlessPlatformOptions { UseHeadlessDrawing = false }).SetupWithoutStarting();
        var window = make();
        window.Show();
        // Layout, and the short animations that begin with it, run to their end.
        for (var i = 0; i < 20; i++)
        {
            Dispatcher.UIThread.RunJobs();
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            Thread.Sleep(10);
        }
        window.CaptureRenderedFrame()!.Save(picture, new PngBitmapEncoderOptions());
    }

    static void Run(Application application, Window window, List<Tile> tiles)
    {
        var clock = Stopwatch.StartNew();
        var frames = new DispatcherTimer(DispatcherPriority.Normal) { Interval = TimeSpan.FromSeconds(World.FrameSeconds) };
        frames.Tick += (_, _) => tiles.ForEach(tile => tile.World.Tick(clock.Elapsed));
        frames.Start();
        window.Show();
        application.Run(window);
    }

    static Window Make(List<Tile> tiles, ILookup<string, string> options, double largest)
    {
        var grid = new UniformGrid { Columns = Math.Min(tiles.Count, MostColumns), ColumnSpacing = Gap, RowSpacing = Gap };
        foreach (var (name, world) in tiles)
            using (world.Enter())
            {
                var stage = AppUIManager.Inst.Stage = new Stage();
                stage.BackKey += StackEixtUIManger.Inst.DealHandler;
                Catalogue.Show(name, options["page"]);
                grid.Children.Add(stage);
            }
        var scale = options["scale"].Select(double.Parse).FirstOrDefault(largest * Math.Min(1, WidestPicture / grid.Columns / Stage.Units.Width));
        return new Window
        {
            Title = string.Join(' ', tiles.Select(tile => tile.Name).Distinct()),
            Content = grid,
            Width = (Stage.Units.Width * scale + Gap) * grid.Columns - Gap,
            Height = (Stage.Units.Height * scale + Gap) * Math.Ceiling(tiles.Count / (double)grid.Columns) - Gap,
        };
    }

    /// <summary>Each has a client's world of its own, with its language and its windows.</summary>
    sealed record Tile(string Name, World World);
}
