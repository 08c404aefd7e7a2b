namespace Mochuan.Client.Model;

/// <summary>A room that no server knows of: it works on its own copy of a record, on which moves may be tried.</summary>
public abstract class LocalRoom : Room
{
    /// <summary>The round at which the moves tried begin; the first one when none are.</summary>
    public int startRound { get; protected set; } = 1;

    public override void reset()
    {
        base.reset();
        startRound = 1;
    }

    /// <summary>
    /// Plays a move of the colour to move, or of another one where the game gives a player several moves in a row. The
    /// moves that are not shown go.
    /// </summary>
    public virtual PutStoneResult PutStoneLocal(int x, int y, StoneColor forceColor = StoneColor.SC_NONE) =>
        chessData.PutStone(x, y, forceColor);
}
