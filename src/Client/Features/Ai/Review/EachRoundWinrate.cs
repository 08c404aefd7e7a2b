namespace Mochuan.Client.Features.Ai;

/// <summary>What a review says about one position.</summary>
/// <param name="Round">How many moves have been played: the candidates are for the next one.</param>
/// <param name="Color">Who is to move.</param>
/// <param name="WinrateList">The candidates, best first.</param>
public sealed record EachRoundWinrate(int Round, StoneColor Color, IReadOnlyList<WinrateItem> WinrateList)
{
    /// <summary>The move that was played; null until the position after it is known.</summary>
    public WinrateItem? ActualWinrate { get; set; }
}
