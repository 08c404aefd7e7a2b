namespace Mochuan.Practice.FlyCutter;

/// <summary>A turn of several stones. It is thrown on its side's first turn from the given move on.</summary>
/// <param name="Stones">Two for a fly-cutter, three for a sickle.</param>
public sealed record Knife(int Move, StoneColor Side, int Stones)
{
    public const int FlyCutter = 2, Sickle = 3;
}
