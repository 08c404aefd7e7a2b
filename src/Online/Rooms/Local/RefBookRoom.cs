namespace Mochuan.Online;

/// <summary>The study room: a copy of what another room shows, on which a variation is played out.</summary>
public partial class RefBookRoom : LocalRoom
{
    public RefBranchAddingStatus addingStatus { get; set; }

    public new virtual PutStoneResult PutStoneLocal(int x, int y) => PutStoneInMode(x, y);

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

    /// <summary>Opens a variation, be it from elsewhere such as a chat line, and shows it to its end. False where the record does not reach its round.</summary>
    public bool OpenOldBranchV2(Room source, int round, SetPieceBranch branch)
    {
        if (round < 1 || round > source.GetChessData().setPiece.mainBranch.size + 1)
            return false;
        TakeMainLine(source);
        return chessData.AddBranch(round, branch.Clone())
            && chessData.SwitchToBranch(round, 0)
            && Study(round, RefBranchAddingStatus.RBAS_ADDED);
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
