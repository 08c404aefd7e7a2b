using static Mochuan.Rules.Model.SetPutType;

namespace Mochuan.Online;

/// <summary>What those who run a broadcast may do with a variation: they mark it and comment on it.</summary>
public partial class RefBookRoom
{
    public new RoomType type => RoomType.RT_REF_BOOK;

    public new SetPutType CanSetPutLocal(long playerId) =>
        boardOp.isExplainPuting ? SPT_REF_INPUT : If(boardOp.isExplainRping, SPT_REF_INPUT_REF_POINT);

    public new SetPutType CanNavChessDataLocal(long playerId) => SPT_NAVIGATE;
    public new SetPutType CanJudgeSituationLocal(long playerId) => SPT_CHESS;
    public new SetPutType CanRetractLocal(long playerId) => If(MayEdit(playerId), CanSetPutLocal(playerId));
    public new SetPutType CanSkipRoundLocal(long playerId) => CanRetractLocal(playerId);
    public new SetPutType CanSetInputRefPointLocal(long playerId) => If(MayEdit(playerId), SPT_REF_INPUT_REF_POINT);
    public SetPutType CanAddCommentLocal(long playerId) => If(MayEdit(playerId), SPT_REF_INPUT);

    /// <summary>Only those who run a broadcast work on a variation, and only until it is in the record.</summary>
    bool MayEdit(long playerId) =>
        addingStatus == RefBranchAddingStatus.RBAS_NOT_ADDED && (gameInfo.isExplainer(playerId) || gameInfo.isOperator(playerId));

    public void SetInputRefPointLocal(BoardOpTypes mode) => SetMode(mode);

    /// <summary>Puts the mode's mark on the move of a round; -1 is the move shown.</summary>
    public bool ReplayAddRefPointLocal(int x, int y, int round = -1) => PutMarkInMode(x, y, round);

    /// <summary>Describes the variation; the text is the comment of its last move too.</summary>
    public void AddComment(string text)
    {
        if (chessData.setPiece.GetCurrBranch() is not { } branch)
            return;
        branch.desc = text;
        branch.back?.comment = text;
    }

    /// <summary>Comments on one move of the variation, counted from 0, and of the record's main line.</summary>
    public void AddComment(string text, int index)
    {
        chessData.setPiece.GetCurrBranch()?.GetSetPiece(index)?.comment = text;
        baseChessData.setPiece.mainBranch.GetSetPiece(index)?.comment = text;
    }

    /// <summary>Opens a variation of another room's record and shows it to its end.</summary>
    public bool OpenOldBranch(Room source, int round, int index, int branchtype = SetPieceData.NormalBranch) =>
        round > 0
        && source.GetChessData().setPiece.GetBranch(round, index, branchtype) is { } branch
        && OpenOldBranchV2(source, round, branch);

    /// <summary>The moves tried up to the one shown, as a line of their own; null while there are none.</summary>
    public SetPieceBranch? GetResearchBranch(out int startRound)
    {
        startRound = boardOp.startRound;
        return chessData.setPiece.GetRange(startRound, chessData.setPiece.viewRound) is { empty: false } line ? line : null;
    }
}
