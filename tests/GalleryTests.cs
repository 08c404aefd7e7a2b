using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Mochuan.Client.Ui;
using Mochuan.Client.Util;
using Mochuan.Gallery;
using Mochuan.Tests.Endurance;

namespace Mochuan.Tests;

public sealed class GalleryTests
{
    /// <summary>The views that no sample can show.</summary>
    static readonly string[] WithoutSample =
    [
        // The system's web engine draws it, in a window of the desktop.
        nameof(IOSUNIWebView),
    ];

    /// <summary>Simplified Chinese has a shop and a membership window of its own.</summary>
    internal static UILanguage LanguageOf(string sample) => sample is "shop" or "vip" ? UILanguage.ChineseSimplified : UILanguage.English;

    [AvaloniaTheory]
    [InlineData(Shape.Tall)]
    [InlineData(Shape.Wide)]
    [InlineData(Shape.Low)]
    public void Every_view_has_a_sample_that_opens_and_is_drawn_without_a_fault(Shape shape)
    {
        var shown = new HashSet<string?>(WithoutSample);
        Assert.All(Catalogue.SampleNames, sample =>
        {
            using var window = new SampleWindow(LanguageOf(sample), shape);
            shown.Add(window.Show(sample)?.GetType().Name);
            window.Window.CaptureRenderedFrame()!.Dispose();
            window.World.Step(2);
            Faults.Check();
        });
        var missing = ViewWatch.All.Except(shown).ToList();
        Assert.True(missing.Count == 0, $"No sample of the gallery has these views on top: {string.Join(' ', missing)}");
    }
}
