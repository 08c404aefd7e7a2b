namespace Mochuan.Client.Ui.Board;

/// <summary>What one point of a board shows.</summary>
public struct BoardPoint
{
    /// <summary>0 none, 1 black, 2 white.</summary>
    public int Stone;

    /// <summary>A stone that is not yet on the board for good.</summary>
    public bool IsPending;

    /// <summary>The move's number; empty when it is not shown.</summary>
    public string Number;

    public ReferencePointType Mark;

    /// <summary>The letter or number of a mark.</summary>
    public string MarkText;

    /// <summary>A text over the mark, on boards that show the two apart.</summary>
    public string Label;

    public readonly bool IsMarked => Mark != ReferencePointType.RPT_NONE || !string.IsNullOrEmpty(Label);

    /// <summary>Whose territory the point is judged to be: 0 nobody's, 1 black's, 2 white's.</summary>
    public int Territory;
}
