namespace Mochuan.Client.Features.Lad;

/// <summary>
/// The problem room as the practice board judges: a wrong move leaves the position as it was, a move can be marked as a
/// failure, and a white reply can be marked right.
/// </summary>
public sealed partial class LadRoom : LADRoom
{
    const string Failure = "失败"; // Not shown

    public override PutStoneResult PutStone(int x, int y, out int correct)
    {
        var known = Known(x, y, chessData.board.currStone);
        var fails = known.Exists(next => next.setPiece.comment.Contains(Failure));
        if (!CanPutStone(x, y) || (known.Count > 0 && !fails))
            return base.PutStone(x, y, out correct);
        correct = fails ? 2 : 0;
        return PutStoneResult.PUTSTONE_INVALID;
    }

    public override void GetNextMove(out int correct)
    {
        var replies = !IsLastRound;
        base.GetNextMove(out correct);
        if (replies && LADWhiteSetPiece is { side: StoneColor.SC_WHITE } reply && SetPieceBranch.IsCorrect(reply))
            correct = 1;
    }

    /// <summary>Adds a stone of either colour to the moves shown; those after them go. False where the rules refuse it.</summary>
    public bool EditPutStone(int x, int y, StoneColor color)
    {
        chessData.board.currStone = color;
        if (!CanPutStone(x, y))
            return false;
        m_editBranch.truncate(m_editBranch.viewRound - 1);
        m_editBranch.currStone = color;
        return EditPutStone(x, y);
    }
}
