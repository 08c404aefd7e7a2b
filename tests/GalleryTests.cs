using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Mochuan.Client.Util;
using Mochuan.Gallery;

namespace Mochuan.Tests;

public sealed class GalleryTests
{
    [AvaloniaFact]
    public void Every_sample_opens_and_is_drawn_without_a_fault()
    {
        Assert.NotEmpty(Catalogue.SampleNames);
        Assert.All(Catalogue.SampleNames, name =>
        {
            using var tile = new Tile(name, UILanguage.English, Shape.Tall, TestFolders.New());
            using var scope = tile.World.Enter();
            var window = new Window { Width = tile.Size.Width, Height = tile.Size.Height, Content = tile.Stage };
            window.DrawCoarsely();
            window.Show();
            tile.Open(pages: []);
            window.CaptureRenderedFrame()!.Dispose();
            tile.World.Step(2);
            window.Close();
            Faults.Check();
        });
    }
}
