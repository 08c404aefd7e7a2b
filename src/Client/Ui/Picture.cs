using System.Text.RegularExpressions;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace Mochuan.Client.Ui;

/// <summary>Shows the picture at an address: a built-in one, such as "ui://CommonRes/national_flag_86", or one from the web.</summary>
public sealed partial class Picture : Control
{
    public static readonly StyledProperty<string> AddressProperty = AvaloniaProperty.Register<Picture, string>(nameof(Address), "");

    public static readonly StyledProperty<CornerRadius> CornerRadiusProperty = Border.CornerRadiusProperty.AddOwner<Picture>();

    public static readonly StyledProperty<IBrush?> BorderBrushProperty = Border.BorderBrushProperty.AddOwner<Picture>();

    public static readonly StyledProperty<double> BorderWidthProperty = AvaloniaProperty.Register<Picture, double>(nameof(BorderWidth));

    public static readonly StyledProperty<Stretch> StretchProperty = Image.StretchProperty.AddOwner<Picture>();

    IImage? image;

    static Picture()
    {
        AffectsRender<Picture>(CornerRadiusProperty, BorderBrushProperty, BorderWidthProperty, StretchProperty);
    }

    public string Address
    {
        get => GetValue(AddressProperty);
        set => SetValue(AddressProperty, value);
    }

    public CornerRadius CornerRadius
    {
        get => GetValue(CornerRadiusProperty);
        set => SetValue(CornerRadiusProperty, value);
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

    public override void Render(DrawingContext context)
    {
        if (image == null)
            return;
        var frame = new Rect(Bounds.Size);
        var size = Stretch.CalculateSize(frame.Size, image.Size);
        using (context.PushClip(new RoundedRect(frame, CornerRadius)))
            context.DrawImage(image, new Rect(image.Size), frame.CenterRect(new Rect(size)));
        if (BorderBrush != null && BorderWidth > 0)
            context.DrawRectangle(null, new Pen(BorderBrush, BorderWidth), new RoundedRect(frame, CornerRadius).Deflate(BorderWidth / 2, BorderWidth / 2));
    }

    protected override Size MeasureOverride(Size availableSize) => image == null ? default : Stretch.CalculateSize(availableSize, image.Size);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != AddressProperty)
            return;
        image = BuiltIn(Address);
        InvalidateMeasure();
        InvalidateVisual();
    }

    static IImage? BuiltIn(string address)
    {
        var name = address.StartsWith("ui://", StringComparison.Ordinal)
            ? address[(address.LastIndexOf('/') + 1)..]
            : ChosenAvatar().Match(address).Groups["name"].Value;
        return name.Length > 0 && Application.Current!.TryGetResource(name, null, out var found) ? found as IImage : null;
    }

    /// <summary>Avatars from the service's own set have web addresses, but come with the client.</summary>
    [GeneratedRegex(@"/avatar/headimg/(?<name>avatar_\d+)\.(png|gif)", RegexOptions.IgnoreCase)]
    private static partial Regex ChosenAvatar();
}
