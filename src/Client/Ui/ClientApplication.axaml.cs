using Avalonia;
using Avalonia.Controls;
using Avalonia.Markup.Xaml;
using Avalonia.Media;
using Avalonia.Media.TextFormatting;

namespace Mochuan.Client.Ui;

/// <summary>The toolkit's application object: the house style over the toolkit's own base.</summary>
public partial class ClientApplication : Application
{
    static ClientApplication()
    {
        TextBlock.TextProperty.Changed.AddClassHandler<TextBlock>((block, _) => WrapBetweenWords(block));
        TextBlock.TextWrappingProperty.Changed.AddClassHandler<TextBlock>((block, _) => WrapBetweenWords(block));
    }

    public override void Initialize()
    {
        AvaloniaXamlLoader.Load(this);
        UseLanguage(World.HasCurrent ? LanguageLoader.GetDeviceLanguage() : UILanguage.ChineseSimplified);
    }

    /// <summary>Reads the four faces side by side on other threads, and has each shape a character. The first layout must wait for them, or it reads them again.</summary>
    public Task LoadFonts()
    {
        var (fonts, shaper) = (FontManager.Current, TextShaper.Current);
        return Task.WhenAll(
            from family in new[] { Resources["serif"], Resources["sans"] }.OfType<FontFamily>()
            from weight in new[] { FontWeight.Normal, FontWeight.Bold }
            select Task.Run(() =>
            {
                if (fonts.TryGetGlyphTypeface(new Typeface(family, weight: weight), out var face))
                    shaper.ShapeText("川", new TextShaperOptions(face)); // Not shown
            }));
    }

    /// <summary>Takes the face of the interface language: the same character looks different in Chinese, Japanese and Korean print.</summary>
    public void UseLanguage(UILanguage language)
    {
        var face = language switch
        {
            UILanguage.ChineseTraditional => "TC",
            UILanguage.Japanese => "JP",
            UILanguage.Korean => "KR",
            _ => "SC",
        };
        Resources["serif"] = new FontFamily($"Noto Serif CJK {face}, Noto Serif {face}, Songti {face}, SimSun");
        Resources["sans"] = new FontFamily($"Noto Sans CJK {face}, Noto Sans {face}, PingFang {face}, Microsoft YaHei UI");
        // The Chinese face has dots and quotation marks as wide as its characters. Between English words they are narrow.
        Resources["font-features"] = language == UILanguage.English ? FontFeatureCollection.Parse("palt") : null;
    }

    static void WrapBetweenWords(TextBlock block)
    {
        if (block is { TextWrapping: TextWrapping.Wrap, Text: { } text } && StringHelper.KeepWordsWhole(text) is var whole && whole != text)
            block.SetCurrentValue(TextBlock.TextProperty, whole);
    }
}
