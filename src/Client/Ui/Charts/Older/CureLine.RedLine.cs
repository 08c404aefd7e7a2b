namespace Mochuan.Client.Ui;

/// <summary>A second line, in red.</summary>
public sealed partial class CureLine
{
    /// <summary>For a picture of the page: a curve of this width, kept within the limits, in the place of the red one.</summary>
    public void DrawRedGraphLine(IReadOnlyList<CurePoint>? points, float lineWidth)
    {
        if (points is not { Count: >= 2 })
            return;
        plot.Captured = ([.. points], lineWidth);
        SetLineRenderVisible(false);
    }

    public void ClearRedGraphLine()
    {
        plot.Captured = null;
        Refresh();
    }

    public void SetLineRenderVisible(bool visible)
    {
        plot.ShowsRed = visible;
        Refresh();
    }
}
