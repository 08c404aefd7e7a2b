namespace Mochuan.Practice.Engine;

/// <summary>A point to play on, or none: a pass or a resignation.</summary>
/// <param name="Resigns">The game seems lost. The point is for a game that should not be given up yet; without one it is given up at once.</param>
public sealed record Choice(int X, int Y, bool Resigns = false)
{
    public static readonly Choice Pass = new(-1, -1);
    public static readonly Choice Resign = new(-1, -1, true);

    public bool IsStone => X >= 0;
}
