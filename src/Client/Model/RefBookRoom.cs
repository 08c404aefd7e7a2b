namespace Mochuan.Client.Model;

/// <summary>The study room: a copy of what another room shows, on which a variation is played out.</summary>
public sealed class RefBookRoom : Room
{
    /// <summary>The round at which the variation leaves the record.</summary>
    public int startRound { get; private set; } = 1;

    /// <summary>Starts a new variation at the position that another room shows.</summary>
    public void CreateNewBranch(Room source)
    {
        (no, gameInfo) = (source.no, source.gameInfo.Clone());
        source.CopyShownTo(chessData);
        startRound = chessData.setPiece.viewRound;
        chessData.setPiece.AddBranch(startRound, new(), switchTo: true);
    }

    /// <summary>Opens a variation of another room's record, or one that came with a chat line, and shows it to its end.</summary>
    public bool OpenOldBranch(Room source, int round, SetPieceBranch branch)
    {
        (no, gameInfo) = (source.no, source.gameInfo.Clone());
        source.chessData.CloneMainbranch(chessData);
        startRound = round;
        return chessData.AddBranch(round, branch.Clone()) && chessData.SwitchToBranch(round, 0);
    }

    /// <summary>
    /// Plays a move of the colour to move, or of another one where the game gives a player several moves in a row. The
    /// moves that are not shown go.
    /// </summary>
    public PutStoneResult PutStoneLocal(int x, int y, StoneColor forceColor = StoneColor.SC_NONE) =>
        chessData.PutStone(x, y, out _, out _, forceColor: forceColor);
}
