namespace Mochuan.Client.Ui.Board;

/// <summary>Showing and hiding the coordinates.</summary>
public partial class RezovEvBoard
{
    public void ShowCoordinateNum() => SetCoordinates(true);

    public void HideCoordinateNum() => SetCoordinates(false);

    /// <summary>The point nearest to a position inside the control; beside the board, the nearest on its edge.</summary>
    public RowCol GetClickRowCol(Point position)
    {
        var (row, col) = Nearest(position);
        return new(Math.Clamp(row, 0, board.Lines - 1), Math.Clamp(col, 0, board.Lines - 1));
    }
}
