namespace Mochuan.Rules.Model;

/// <summary>Modes and marks, for the kinds of room that allow them.</summary>
public partial class Room
{
    protected void SetMode(BoardOpTypes mode)
    {
        if (!boardOp.active)
            return;
        boardOp.setExplainType(mode);
        if (boardOp.currStone != StoneColor.SC_NONE)
            chessData.setCurrStone(boardOp.currStone, force: true);
    }

    protected bool PutMarkInMode(int x, int y, int round) =>
        boardOp is { active: true, isExplainRping: true } && chessData.SetReferencePoint(x, y, boardOp.getExplainRefPoint, round);
}
