namespace Mochuan.Client.Features.FlyCutter;

/// <summary>The shows of a fly-cutter game: three sizes of winnings, a blade from either side, and the plain amount.</summary>
public enum ShowFlyAniType
{
    Win2000 = 0,
    Win200 = 1,
    Win20 = 2,
    Left = 3,
    Right = 4,
    Free = 5,
}
