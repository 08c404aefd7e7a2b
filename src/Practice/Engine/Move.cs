namespace Mochuan.Practice.Engine;

/// <summary>A stone or a pass. Columns count from the left and rows from the top, from 0.</summary>
public readonly record struct Move(int X, int Y, StoneColor Side)
{
    public bool IsPass => X < 0;

    public static Move Pass(StoneColor side) => new(-1, -1, side);
}
