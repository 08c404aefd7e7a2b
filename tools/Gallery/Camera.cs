using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Threading;
using Mochuan.Client.Ui;

namespace Mochuan.Gallery;

/// <summary>Takes pictures without a display.</summary>
static class Camera
{
    const double Gap = 8, WidestSheet = 2000;

    /// <summary>The tile alone, once its layout and the short animations that begin with it have ended.</summary>
    public static Bitmap Shoot(Tile tile, IEnumerable<string> pages, double scale)
    {
        using var scope = tile.World.Enter();
        ((ClientApplication)Application.Current!).UseLanguage(tile.Language);
        var window = new Window { Content = tile.Stage, Width = tile.Size.Width, Height = tile.Size.Height };
        window.SetRenderScaling(scale);
        window.Show();
        tile.Open(pages);
        for (var i = 0; i < 20; i++)
        {
            Dispatcher.UIThread.RunJobs();
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            Thread.Sleep(10);
        }
        return CaptureAndClose(window);
    }

    /// <summary>The largest scale, up to 1, at which a row of the sheet holds five tall tiles or two wide ones.</summary>
    public static double ScaleForSheet(List<Tile> tiles)
    {
        var columns = tiles.Any(tile => tile.Size.Width > tile.Size.Height) ? 2 : 5;
        var widestRow = tiles.Select(tile => tile.Size.Width).OrderDescending().Take(columns).Sum();
        return Math.Min(1, (WidestSheet - columns * Gap) / widestRow);
    }

    /// <summary>A contact sheet: the pictures in rows, each with its title.</summary>
    public static Bitmap Sheet(IEnumerable<(Tile Tile, Bitmap Picture)> shots)
    {
        var sheet = new WrapPanel { MaxWidth = WidestSheet, ItemSpacing = Gap, LineSpacing = Gap, Background = Brushes.White };
        foreach (var (tile, picture) in shots)
        {
            var title = new TextBlock { Text = tile.Title, FontSize = 16 };
            sheet.Children.Add(new StackPanel { Width = picture.Size.Width, Children = { title, new Image { Source = picture } } });
        }
        var window = new Window { Content = sheet };
        window.Show();
        sheet.Measure(Size.Infinity);
        (window.Width, window.Height) = sheet.DesiredSize;
        return CaptureAndClose(window);
    }

    /// <summary>The picture no longer knows the window's scale, by which a sheet would shrink it again.</summary>
    static Bitmap CaptureAndClose(Window window)
    {
        using var picture = window.CaptureRenderedFrame()!;
        window.Close();
        using var file = new MemoryStream();
        picture.Save(file, new PngBitmapEncoderOptions());
        file.Position = 0;
        return new Bitmap(file);
    }
}
