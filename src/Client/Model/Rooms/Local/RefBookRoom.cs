using static Mochuan.Client.Model.SetPutType;

namespace Mochuan.Client.Model;

/// <summary>The study room: a copy of what another room shows, on which a variation is played out.</summary>
public class RefBookRoom : LocalRoom
{
    public RefBranchAddingStatus addingStatus { get; set; }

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

    public new virtual PutStoneResult PutStoneLocal(int x, int y) => PutStoneInMode(x, y);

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

    /// <summary>Starts a new variation at the position that another room shows, be it one of a variation or of a problem.</summary>
    public void CreateNewBranch(Room source)
    {
        fromRoom(source);
        source.CopyShownTo(chessData);
        CreateBranch(chessData.setPiece.viewRound);
    }

    /// <summary>Starts a new variation at the viewed move of another room's main line, which is kept whole.</summary>
    public void CreateNewBranchV2(Room source)
    {
        TakeMainLine(source);
        CreateBranch(chessData.setPiece.viewRound);
    }

    /// <summary>Starts a variation at a round; the moves shown from there on become its first ones.</summary>
    public bool CreateBranch(int round) => chessData.CreateBranch(round) && Study(round, RefBranchAddingStatus.RBAS_NOT_ADDED);

    /// <summary>Opens a variation of another room's record and shows it to its end.</summary>
    public bool OpenOldBranch(Room source, int round, int index, int branchtype = SetPieceData.NormalBranch) =>
        round > 0
        && source.GetChessData().setPiece.GetBranch(round, index, branchtype) is { } branch
        && OpenOldBranchV2(source, round, branch);

    /// <summary>The same for a variation from elsewhere, such as a chat line. False where the record does not reach its round.</summary>
    public bool OpenOldBranchV2(Room source, int round, SetPieceBranch branch)
    {
        if (round < 1 || round > source.GetChessData().setPiece.mainBranch.size + 1)
            return false;
        TakeMainLine(source);
        return chessData.AddBranch(round, branch.Clone())
            && chessData.SwitchToBranch(round, 0)
            && Study(round, RefBranchAddingStatus.RBAS_ADDED);
    }

    /// <summary>The moves tried up to the one shown, as a line of their own; null while there are none.</summary>
    public SetPieceBranch? GetResearchBranch(out int startRound)
    {
        startRound = boardOp.startRound;
        return chessData.setPiece.GetRange(startRound, chessData.setPiece.viewRound) is { empty: false } line ? line : null;
    }

    void TakeMainLine(Room source)
    {
        fromRoom(source);
        baseChessData.CloneMainbranch(chessData);
    }

    bool Study(int round, RefBranchAddingStatus status)
    {
        (boardOp.opType, boardOp.startRound, addingStatus) = (BoardOpTypes.BOT_TRY, round, status);
        return true;
    }
}
