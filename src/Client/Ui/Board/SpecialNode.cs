namespace Mochuan.Client.Ui.Board;

/// <summary>A marker above the stones, such as a move that the AI proposes. A tap on it sends it to the screens.</summary>
public sealed record SpecialNode(int Row, int Col, string Text)
{
    /// <summary>The disc under the text; null for a bare letter.</summary>
    public Color? Disc { get; init; }

    /// <summary>The letter's colour when there is no disc.</summary>
    public Color Ink { get; init; }

    /// <summary>Its number among several, written small at its upper corner; empty for none.</summary>
    public string Sequence { get; init; } = "";

    public bool IsClickable { get; init; }

    /// <summary>The screen's own data, handed back when the marker is tapped.</summary>
    public object? data { get; init; }
}
