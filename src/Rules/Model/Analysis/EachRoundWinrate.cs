namespace Mochuan.Rules.Model;

/// <summary>What a review says about one position.</summary>
/// <param name="Round">How many moves have been played: the candidates are for the next one.</param>
/// <param name="Color">Who is to move.</param>
/// <param name="WinrateList">The candidates, best first.</param>
public sealed record EachRoundWinrate(int Round, StoneColor Color, IReadOnlyList<WinrateItem> WinrateList)
{
    /// <summary>The move that was played; null until the position after it is known.</summary>
    public WinrateItem? ActualWinrate { get; set; }

    public List<KatagoData> Candidates() =>
    [
        .. WinrateList.Select(item => new KatagoData
        {
            Point = item.SetPieces[0],
            Pieces = new(item.SetPieces),
            WinRate = item.WinPercent,
            ScoreLead = item.HasKomi ? item.Komi : KatagoData.NoScore,
            Evalue = item.Evalue,
        }),
    ];
}
