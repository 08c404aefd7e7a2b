namespace Mochuan.Client.Ui.Board;

/// <summary>The board of the question library. It carries the problem editor's marks.</summary>
public sealed class ShareBoard() : ObjectBoard(ObjectBoardKind.Share)
{
    public void ShowLADLetter(int row, int col, char letter) => ShowMarkLabel(row, col, letter.ToString());

    /// <summary>Takes the letter or the triangle off a point.</summary>
    public void Hide89Piece(int row, int col)
    {
        HideMark(row, col);
        HideMarkLabel(row, col);
    }

    /// <summary>The marks go with the stones.</summary>
    public override void ResetBoard()
    {
        for (var row = 0; row < GetBoardSize(); row++)
            for (var col = 0; col < GetBoardSize(); col++)
                Hide89Piece(row, col);
        base.ResetBoard();
    }
}
