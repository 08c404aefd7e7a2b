namespace Mochuan.Client.Model;

/// <summary>The study room: a copy of what another room shows, on which a variation is played out.</summary>
public sealed class RefBookRoom : LocalRoom
{
    /// <summary>Starts a new variation at the position that another room shows.</summary>
    public void CreateNewBranch(Room source)
    {
        (no, gameInfo) = (source.no, source.gameInfo.Clone());
        source.CopyShownTo(chessData);
        startRound = chessData.setPiece.viewRound;
        chessData.setPiece.AddBranch(startRound, new(), switchTo: true);
    }

    /// <summary>Opens a variation of another room's record and shows it to its end.</summary>
    public bool OpenOldBranch(Room source, int round, int index) =>
        round > 0
        && source.chessData.setPiece.GetBranch(round, index, SetPieceData.NormalBranch) is { } branch
        && OpenOldBranchV2(source, round, branch);

    /// <summary>The same for a variation from elsewhere, such as a chat line. False where the record does not reach its round.</summary>
    public bool OpenOldBranchV2(Room source, int round, SetPieceBranch branch)
    {
        if (round < 1 || round > source.chessData.setPiece.mainBranch.size + 1)
            return false;
        (no, gameInfo) = (source.no, source.gameInfo.Clone());
        source.chessData.CloneMainbranch(chessData);
        startRound = round;
        return chessData.AddBranch(round, branch.Clone()) && chessData.SwitchToBranch(round, 0);
    }
}
