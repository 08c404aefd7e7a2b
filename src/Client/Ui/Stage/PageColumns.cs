namespace Mochuan.Client.Ui;

/// <summary>The measures of pages with several columns. A larger stage shows more columns, never wider rows.</summary>
static class PageColumns
{
    public const double Width = 656, Gap = 48, Margin = 32;

    /// <summary>No page fills more.</summary>
    const int Most = 3;

    /// <summary>How many columns the stage holds beside the rail.</summary>
    public static int CountOn(double unitsWide) => Math.Min(Most, CountIn(unitsWide - UI_FSceneBottom.RailWidth - 2 * Margin, Gap));

    public static int CountIn(double width, double gap) => Math.Max(1, (int)((width + gap) / (Width + gap)));

    public static double PageWidth(int columns, double gap) => 2 * Margin + Width * columns + gap * (columns - 1);
}
