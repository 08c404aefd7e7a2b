namespace Mochuan.Client.Ui.Board;

/// <summary>The older board without coordinates and sounds. It can point at a place.</summary>
public sealed class ShareBoardMini() : ObjectBoard(ObjectBoardKind.Mini)
{
    const double HandSize = 40;

    Icon? hand;

    public void DrawLittleHand(int row, int col)
    {
        if (!board.IsOnBoard(row, col))
            return;
        hand ??= new() { Kind = "arrow-up", Size = HandSize, IsHitTestVisible = false, RenderTransform = new TranslateTransform(0, HandSize / 2) };
        AddOhterPieceCom(hand, row, col);
    }

    /// <returns>0, or -1 when nothing was pointed at since the board was emptied.</returns>
    public int HideLittleHand()
    {
        if (hand is null)
            return -1;
        RemoveOhterPieceCom(hand);
        return 0;
    }

    public override void ResetBoard()
    {
        base.ResetBoard();
        HideLittleHand();
        hand = null;
    }
}
