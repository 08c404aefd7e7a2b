using Avalonia.Controls.Documents;
using Avalonia.Media.Immutable;

namespace Mochuan.Client.Ui;

/// <summary>What the charts draw with: the theme's colours, small figures and lines through points.</summary>
static class ChartInk
{
    public static IImmutableBrush Token(string name, double opacity = 1) =>
        new ImmutableSolidColorBrush(((ISolidColorBrush)Application.Current!.FindResource(name)!).Color, opacity);

    public static FormattedText Figure(Control chart, double number) => new(
        number.ToString("0.#", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, FlowDirection.LeftToRight,
        new Typeface(TextElement.GetFontFamily(chart)), 20, Token("ink-4"));

    public static void DrawLine(this DrawingContext context, IEnumerable<Point> points, string token, double width) =>
        context.DrawGeometry(null, new Pen(Token(token), width, null, PenLineCap.Round, PenLineJoin.Round), new PolylineGeometry(points, false));
}
