namespace Mochuan.Practice.Engine;

/// <summary>A stone or a pass. Columns count from the left and rows from the top, from 0.</summary>
public readonly record struct Move(int X, int Y, StoneColor Side)
{
    /// <summary>The letters of the columns: there is no I.</summary>
    public const string Columns = "ABCDEFGHJKLMNOPQRST";

    public bool IsPass => X < 0;

    public static Move Pass(StoneColor side) => new(-1, -1, side);

    /// <summary>The point's name as players write it, with rows that count from the bottom.</summary>
    public string Vertex(int size) => FormattableString.Invariant($"{Columns[X]}{size - Y}");
}
