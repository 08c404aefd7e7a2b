namespace Mochuan.Client.Ui.Board;

/// <summary>A thumbnail of a game, as in lists. It takes no taps: they belong to the row it stands in.</summary>
public sealed class MiniBoard : RezovEvBoard
{
    public MiniBoard()
    {
        IsSmall = true;
        Focusable = false;
        IsHitTestVisible = false;
    }

    /// <summary>An empty board of so many lines.</summary>
    public int Lines
    {
        set => InitBoard(value, BoardStyle.Woody, showCoordinate: false);
    }
}
