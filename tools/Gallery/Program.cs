using System.Diagnostics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Media.Imaging;
using Avalonia.Threading;
using Mochuan.Client.Ui;
using Mochuan.Runtime;

namespace Mochuan.Gallery;

/// <summary>Shows templates and samples side by side in a window, or writes their pictures to files.</summary>
static class Program
{
    const double WindowScale = 0.6;

    const string Usage = """
        gallery NAME... [--page CONTROLLER=NUMBER]... [--language LANGUAGE,...] [--shape tall,wide,low] [--scale NUMBER]
                        [--png FILE | --each FOLDER]
        gallery --list
        NAME is one of the list; * stands for anything, as in 'alert-*'. Each is shown in every language and shape given.
        LANGUAGE is English, Japanese, Korean, ChineseTraditional or ChineseSimplified.
        --png writes one picture, a contact sheet if there are several; --each writes a picture of each into the folder.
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
        if (patterns.Count == 0 || !patterns.All(pattern => Catalogue.Find(pattern).Any()))
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }

        var hasFaulted = false;
        World.Faulted += _ => hasFaulted = true;
        var folder = Directory.CreateTempSubdirectory("gallery");
        List<Tile> MakeTiles() =>
        [
            .. from name in patterns.SelectMany(Catalogue.Find)
               from language in Chosen(options["language"], UILanguage.ChineseSimplified)
               from shape in Chosen(options["shape"], Shape.Tall)
               select new Tile(name, language, shape, folder.CreateSubdirectory(Path.GetRandomFileName()).FullName),
        ];

        var app = AppBuilder.Configure<ClientApplication>();
        if (options.Contains("png") || options.Contains("each"))
        {
            app.UseSkia().UseHarfBuzz().UseHeadless(new AvaloniaHeadlessPlatformOptions { UseHeadlessDrawing = false }).SetupWithoutStarting();
            Photograph(MakeTiles(), options);
        }
        else
            app.UsePlatformDetect().Start((application, _) => Run((ClientApplication)application, MakeTiles(), options), args);
        folder.Delete(recursive: true);
        return hasFaulted ? 1 : 0;
    }

    static IEnumerable<T> Chosen<T>(IEnumerable<string> lists, T usual) where T : struct, Enum =>
        lists.SelectMany(list => list.Split(',')).Select(name => Enum.Parse<T>(name, ignoreCase: true)).DefaultIfEmpty(usual);

    static double Scale(ILookup<string, string> options, double usual) => options["scale"].Select(double.Parse).FirstOrDefault(usual);

    static void Photograph(List<Tile> tiles, ILookup<string, string> options)
    {
        var folder = options["each"].Select(Directory.CreateDirectory).FirstOrDefault();
        var scale = Scale(options, folder is null ? Camera.ScaleForSheet(tiles) : 1);
        var shots = tiles.ConvertAll(tile => (Tile: tile, Picture: Camera.Shoot(tile, options["page"], scale)));
        var png = new PngBitmapEncoderOptions();
        if (folder is null)
            (shots.Count == 1 ? shots[0].Picture : Camera.Sheet(shots)).Save(options["png"].First(), png);
        else
            shots.ForEach(shot => shot.Picture.Save(Path.Combine(folder.FullName, $"{shot.Tile.Title}.png"), png));
        tiles.ForEach(tile => tile.Dispose());
    }

    static void Run(ClientApplication application, List<Tile> tiles, ILookup<string, string> options)
    {
        tiles[0].World.MakeCurrent();
        application.UseLanguage(tiles[0].Language);
        var scale = Scale(options, WindowScale * Camera.ScaleForSheet(tiles));
        var rows = new WrapPanel { MaxWidth = 1280, ItemSpacing = 8, LineSpacing = 8 };
        foreach (var tile in tiles)
        {
            (tile.Stage.Width, tile.Stage.Height) = tile.Size;
            rows.Children.Add(new Viewbox { Width = tile.Size.Width * scale, Height = tile.Size.Height * scale, Child = tile.Stage });
            tile.Open(options["page"]);
        }
        var window = new Window
        {
            Title = string.Join(' ', tiles.Select(tile => tile.Title)),
            Content = new ScrollViewer { Content = rows },
            SizeToContent = SizeToContent.WidthAndHeight,
        };

        var clock = Stopwatch.StartNew();
        var frames = new DispatcherTimer(DispatcherPriority.Normal) { Interval = TimeSpan.FromSeconds(World.FrameSeconds) };
        frames.Tick += (_, _) => tiles.ForEach(tile => tile.World.Tick(clock.Elapsed));
        frames.Start();
        window.Show();
        application.Run(window);
        tiles.ForEach(tile => tile.Dispose());
    }
}
