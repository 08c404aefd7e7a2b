using System.Xml.Linq;
using Avalonia.Media.Immutable;

namespace Mochuan.Client.Ui;

/// <summary>
/// As much of SVG as our flat art needs: paths, circles, ellipses and rectangles with fill and stroke, and radial gradients.
/// No groups, transforms or text.
/// </summary>
sealed class SvgImage : IImage
{
    readonly Rect viewBox;
    readonly List<(IBrush? Fill, IPen? Stroke, Geometry Shape)> shapes = [];
    readonly Dictionary<string, IBrush> gradients = [];

    public SvgImage(Stream content)
    {
        var svg = XElement.Load(content);
        viewBox = Rect.Parse(Text(svg, "viewBox")!);
        foreach (var part in svg.Elements())
        {
            if (part.Name.LocalName == "radialGradient")
                gradients[$"url(#{Text(part, "id")})"] = Gradient(part);
            else
                shapes.Add((Paint(part, "fill", "#000000"), Stroke(part), Shape(part)));
        }
    }

    public Size Size => viewBox.Size;

    public void Draw(DrawingContext context, Rect sourceRect, Rect destRect)
    {
        var source = sourceRect.Translate(viewBox.Position);
        using var clip = context.PushClip(destRect);
        using var place = context.PushTransform(Matrix.CreateTranslation(-source.Position)
            * Matrix.CreateScale(destRect.Size / source.Size) * Matrix.CreateTranslation(destRect.Position));
        foreach (var (fill, stroke, shape) in shapes)
            context.DrawGeometry(fill, stroke, shape);
    }

    static Geometry Shape(XElement part) => part.Name.LocalName switch
    {
        "path" => Geometry.Parse((Text(part, "fill-rule") == "evenodd" ? "F0 " : "F1 ") + Text(part, "d")),
        "circle" => Ellipse(part, Number(part, "r"), Number(part, "r")),
        "ellipse" => Ellipse(part, Number(part, "rx"), Number(part, "ry")),
        "rect" => new RectangleGeometry(
            new Rect(Number(part, "x"), Number(part, "y"), Number(part, "width"), Number(part, "height")), Number(part, "rx"), Number(part, "rx")),
        var other => throw new NotSupportedException($"art cannot hold <{other}>"),
    };

    static EllipseGeometry Ellipse(XElement part, double across, double down) =>
        new(new Rect(Number(part, "cx") - across, Number(part, "cy") - down, 2 * across, 2 * down));

    ImmutablePen? Stroke(XElement part) => Paint(part, "stroke", "none") is not { } brush ? null : new(
        brush.ToImmutable(), Number(part, "stroke-width", 1),
        lineCap: Text(part, "stroke-linecap") == "round" ? PenLineCap.Round : PenLineCap.Flat,
        lineJoin: Text(part, "stroke-linejoin") == "round" ? PenLineJoin.Round : PenLineJoin.Miter);

    IBrush? Paint(XElement part, string name, string usual) => (Text(part, name) ?? usual) switch
    {
        "none" => null,
        ['#', ..] colour => new ImmutableSolidColorBrush(Colour(colour), Number(part, $"{name}-opacity", 1)),
        var gradient => gradients[gradient],
    };

    static IBrush Gradient(XElement part)
    {
        var centre = RelativePoint.Parse($"{Text(part, "cx")},{Text(part, "cy")}");
        var radius = RelativeScalar.Parse(Text(part, "r")!);
        var brush = new RadialGradientBrush { Center = centre, GradientOrigin = centre, RadiusX = radius, RadiusY = radius };
        brush.GradientStops.AddRange(part.Elements().Select(stop => new GradientStop(Colour(Text(stop, "stop-color")!), Number(stop, "offset"))));
        return brush.ToImmutable();
    }

    /// <summary>SVG writes the alpha last, the toolkit first.</summary>
    static Color Colour(string text) => Color.Parse(text.Length == 9 ? $"#{text[7..]}{text[1..7]}" : text);

    /// <summary>What a shape does not say it takes from the whole drawing, apart from its size.</summary>
    static string? Text(XElement part, string name) =>
        (string?)part.Attribute(name) ?? (name is "width" or "height" ? null : (string?)part.Parent?.Attribute(name));

    static double Number(XElement part, string name, double usual = 0) =>
        Text(part, name) is { } text ? double.Parse(text, CultureInfo.InvariantCulture) : usual;
}
