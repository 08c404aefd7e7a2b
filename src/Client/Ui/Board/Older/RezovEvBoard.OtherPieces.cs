namespace Mochuan.Client.Ui.Board;

/// <summary>Controls of others among the stones.</summary>
public partial class RezovEvBoard
{
    /// <summary>Centres an element on a point, or moves it there. The screen still owns it.</summary>
    public void AddOhterPieceCom(Control piece, int row, int col)
    {
        if (!pieces.ContainsKey(piece))
        {
            LogicalChildren.Add(piece);
            VisualChildren.Add(piece);
        }
        pieces[piece] = (row, col);
        InvalidateMeasure();
    }

    public void RemoveOhterPieceCom(Control piece)
    {
        pieces.Remove(piece);
        LogicalChildren.Remove(piece);
        VisualChildren.Remove(piece);
    }

    /// <summary>Draws the stones of a thumbnail; its cells are read by column and row. Only the last move may carry its number.</summary>
    public void RefreshMiniBoard(BoardCell?[,] cells, int lines, bool isTry, int startRound, int lastRound, SHOW_ROUND_TYPE numbered, int numberCount)
    {
        board.LastMove = null;
        for (var col = 0; col < lines; col++)
            for (var row = 0; row < lines; row++)
                if (cells[col, row] is { } cell)
                {
                    var isLast = numbered == SHOW_ROUND_TYPE.ALL_ROUND && cell.round != 0 && cell.round == lastRound - 1;
                    DrawStone((int)cell.stone, row, col, isLast, isLast ? (lastRound - startRound).ToString() : "");
                }
    }
}
