/*
 * Lays child controls over the board: each arrange pass builds a grid from the current width and
 * line count and centres every entry of pieces on its point.
 */
namespace Mochuan.Client.Ui.Board;

/// <summary>Elements of a screen's own that lie on a point.</summary>
public partial class RezovEvBoard
{
    readonly Dictionary<Control, (int Row, int Col)> pieces = [];

    protected override Size ArrangeOverride(Size finalSize)
    {
        landingPlace?.Arrange(new Rect(finalSize));
        var grid = new BoardGrid(board.Lines, board.IsSmall, (float)finalSize.Width, 1);
        foreach (var (piece, (row, col)) in pieces)
        {
            piece.Measure(Size.Infinity);
            // DesiredSize is set by the Measure above, so the order matters.
            piece.Arrange(new Rect(piece.DesiredSize).Translate(grid.Place(row, col) - new Rect(piece.DesiredSize).Center));
        }
        return finalSize;
    }
}
