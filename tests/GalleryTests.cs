using Avalonia;
using Avalonia.Headless;
using Avalonia.VisualTree;
using Mochuan.Gallery;
using Mochuan.Tests.Endurance;

namespace Mochuan.Tests;

public sealed class GalleryTests
{
    /// <summary>In pixels.</summary>
    const double SmallestType = 13;

    /// <summary>The views that no sample can show.</summary>
    static readonly string[] WithoutSample =
    [
        // The system's web engine draws it, in a window of the desktop.
        nameof(IOSUNIWebView),
    ];

    /// <summary>Simplified Chinese has a shop and a membership window of its own.</summary>
    internal static UILanguage LanguageOf(string sample) => sample is "shop" or "vip" ? UILanguage.ChineseSimplified : UILanguage.English;

    /// <summary>Buttons that lie beyond the window's edge, where nothing can be scrolled to show them.</summary>
    static IEnumerable<string?> OutOfReach(Window window) =>
        from button in window.GetVisualDescendants().OfType<Button>()
        where button.IsEffectivelyVisible && !button.GetVisualAncestors().Any(parent => parent is ScrollViewer or Carousel)
        where button.TranslatePoint(new Rect(button.Bounds.Size).Center, window) is { } centre && !new Rect(window.ClientSize).Contains(centre)
        select button.Name;

    /// <summary>Buttons that show only an icon, and do not say what it means.</summary>
    static IEnumerable<string?> Nameless(Window window) =>
        from button in window.GetVisualDescendants().OfType<Button>()
        where button.IsEffectivelyVisible && IconNames.Of(button) is null && !button.GetVisualDescendants().OfType<TextBlock>().Any(words => words.IsEffectivelyVisible)
        from icon in button.GetVisualDescendants().OfType<Icon>()
        where icon.IsEffectivelyVisible
        select $"{button.Name} {icon.Kind}";

    /// <summary>Texts that nobody reads on a laptop, as they are drawn. Only the figures in badges and beside a board may be a little smaller.</summary>
    static IEnumerable<string> HardToRead(Window window) =>
        from text in window.GetVisualDescendants().OfType<TextBlock>()
        where text is { IsEffectivelyVisible: true, Bounds.Width: > 0 } && !text.GetSelfAndVisualAncestors().OfType<Control>().Any(part => part.Classes.Contains("badge"))
        let scale = text.TransformToVisual(window)?.M22 ?? 1
        from run in text.TextLayout.TextLines.SelectMany(line => line.TextRuns)
        let size = Math.Round((run.Properties?.FontRenderingEmSize ?? text.FontSize) * scale, 1)
        where size < SmallestType
        select $"{size} {text.Text}";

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
            // Sheets are in their place at once.
            window.Window.GetVisualDescendants().OfType<Stage>().Single().SetValue(Stage.IsCalmProperty, true);
            var view = window.Show(sample);
            shown.Add(view?.GetType().Name);
            window.Window.CaptureRenderedFrame()!.Dispose();
            if (view is not null)
                Assert.Empty(OutOfReach(window.Window).Concat(Nameless(window.Window)));
            if (view is not null && shape == Shape.Low)
                Assert.Empty(HardToRead(window.Window));
            window.World.Step(2);
            Faults.Check();
        });
        var missing = ViewWatch.All.Except(shown).ToList();
        Assert.True(missing.Count == 0, $"No sample of the gallery has these views on top: {string.Join(' ', missing)}");
    }
}
