using Avalonia.Platform;
using Avalonia.Threading;

namespace Mochuan.Client.Ui;

/// <summary>
/// Shows the picture at an address:
/// a built-in one, such as "ui://CommonRes/national_flag_86", a packaged one by its path below Assets, or one from the web.
/// </summary>
public sealed partial class Picture : Control
{
    /// <summary>The corner mark's share of the width.</summary>
    const double MarkShare = 0.36;

    public static readonly StyledProperty<string> AddressProperty = AvaloniaProperty.Register<Picture, string>(nameof(Address), "");

    public static readonly StyledProperty<string> PlaceholderProperty = AvaloniaProperty.Register<Picture, string>(nameof(Placeholder), "");

    public static readonly StyledProperty<string> CornerMarkProperty = AvaloniaProperty.Register<Picture, string>(nameof(CornerMark), "");

    public static readonly StyledProperty<CornerRadius> CornerRadiusProperty = Border.CornerRadiusProperty.AddOwner<Picture>();

    public static readonly StyledProperty<IBrush?> BackgroundProperty = Border.BackgroundProperty.AddOwner<Picture>();

    public static readonly StyledProperty<IBrush?> BorderBrushProperty = Border.BorderBrushProperty.AddOwner<Picture>();

    public static readonly StyledProperty<double> BorderWidthProperty = AvaloniaProperty.Register<Picture, double>(nameof(BorderWidth));

    public static readonly StyledProperty<Stretch> StretchProperty = Image.StretchProperty.AddOwner<Picture>();

    IImage? image;
    WebPicture? fromWeb;
    DispatcherTimer? animation;

    static Picture()
    {
        AffectsRender<Picture>(CornerMarkProperty, CornerRadiusProperty, BackgroundProperty, BorderBrushProperty, BorderWidthProperty, StretchProperty);
    }

    /// <summary>Without an address it is ":empty".</summary>
    public Picture() => PseudoClasses.Set(":empty", true);

    public string Address
    {
        get => GetValue(AddressProperty);
        set => SetValue(AddressProperty, value);
    }

    /// <summary>The address of a built-in picture that is shown while there is no other.</summary>
    public string Placeholder
    {
        get => GetValue(PlaceholderProperty);
        set => SetValue(PlaceholderProperty, value);
    }

    /// <summary>The address of a built-in drawing that lies over the top left corner.</summary>
    public string CornerMark
    {
        get => GetValue(CornerMarkProperty);
        set => SetValue(CornerMarkProperty, value);
    }

    public CornerRadius CornerRadius
    {
        get => GetValue(CornerRadiusProperty);
        set => SetValue(CornerRadiusProperty, value);
    }

    public IBrush? Background
    {
        get => GetValue(BackgroundProperty);
        set => SetValue(BackgroundProperty, value);
    }

    /// <summary>A line over the picture's edge.</summary>
    public IBrush? BorderBrush
    {
        get => GetValue(BorderBrushProperty);
        set => SetValue(BorderBrushProperty, value);
    }

    public double BorderWidth
    {
        get => GetValue(BorderWidthProperty);
        set => SetValue(BorderWidthProperty, value);
    }

    public Stretch Stretch
    {
        get => GetValue(StretchProperty);
        set => SetValue(StretchProperty, value);
    }

    /// <summary>Whether the client itself has the picture of this address.</summary>
    public static bool IsBuiltIn(string address) => BuiltIn(address) is not null;

    public override void Render(DrawingContext context)
    {
        if (image is null)
            return;
        var frame = new Rect(Bounds.Size);
        var size = Stretch.CalculateSize(frame.Size, image.Size);
        if (Background is not null)
            context.DrawRectangle(Background, null, new RoundedRect(frame, CornerRadius));
        using (context.PushClip(new RoundedRect(frame, CornerRadius)))
            context.DrawImage(image, new Rect(image.Size), frame.CenterRect(new Rect(size)));
        if (BorderBrush is not null && BorderWidth > 0)
        {
            var edge = new RoundedRect(frame, CornerRadius).Deflate(BorderWidth / 2, BorderWidth / 2);
            context.DrawRectangle(null, new Pen(BorderBrush, BorderWidth), edge);
        }
        if (Art.Find(CornerMark) is { } mark)
            context.DrawImage(mark, new Rect(frame.Size * MarkShare));
    }

    protected override Size MeasureOverride(Size availableSize) => image is null ? default : Stretch.CalculateSize(availableSize, image.Size);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == PlaceholderProperty)
            Show(fromWeb?.Image ?? BuiltIn(Address));
        if (change.Property != AddressProperty)
            return;
        PseudoClasses.Set(":empty", Address.Length == 0);
        fromWeb = null;
        StopAnimation();
        var builtIn = BuiltIn(Address);
        Show(builtIn);
        if (builtIn is null && Address.StartsWith("http", StringComparison.Ordinal))
            ShowFromWeb(Address);
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Animate();
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        StopAnimation();
    }

    async void ShowFromWeb(string address)
    {
        var picture = await NetworkTextureManager.Inst.LoadTexture(address);
        // By now the place may show somebody else.
        if (picture is null || address != Address)
            return;
        fromWeb = picture;
        Show(picture.Image);
        Animate();
    }

    internal void Show(IImage? next)
    {
        next ??= BuiltIn(Placeholder);
        if (next?.Size != image?.Size)
            InvalidateMeasure();
        image = next;
        InvalidateVisual();
    }

    void Animate()
    {
        if (fromWeb is not { Frames: { Count: > 1 } frames } || animation is not null || !this.IsAttachedToVisualTree())
            return;
        var at = 0;
        animation = new DispatcherTimer { Interval = frames[0].Stays };
        animation.Tick += (_, _) =>
        {
            at = (at + 1) % frames.Count;
            image = frames[at].Image;
            animation!.Interval = frames[at].Stays;
            InvalidateVisual();
        };
        animation.Start();
    }

    void StopAnimation()
    {
        animation?.Stop();
        animation = null;
    }

    static IImage? BuiltIn(string address)
    {
        if (PackagedPath().IsMatch(address))
        {
            var file = new Uri($"avares://Mochuan.Client/Assets/{address}");
            using var content = AssetLoader.Exists(file) ? AssetLoader.Open(file) : null;
            return content is null ? null : new Bitmap(content);
        }
        return Art.Find(address) ?? TitlePlate.Find(address);
    }

    [GeneratedRegex(@"\A[\w-]+(/[\w-]+)*\.(png|jpg)\z")]
    private static partial Regex PackagedPath();
}
