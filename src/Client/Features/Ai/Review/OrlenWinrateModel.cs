namespace Mochuan.Client.Features.Ai;

/// <summary>The AI's review of a record. Curves, blunders and the table of grades stay as they were generated.</summary>
public sealed class OrlenWinrateModel : OrlenCurves
{
    public OrlenGaojiWinrate GaojiWinrate { get; init; } = new();

    public IReadOnlyList<CurePoint> BlunderAnalysisPoints { get; private set; } = [];

    public PerformLevelData PerformLevelData { get; set; } = new();

    public void GenerateCureLine() => SetOrlenCureLine(GaojiWinrate.GetWinrateCureLine(), GaojiWinrate.GetKomiCureLine());

    /// <summary>The faults that the report names.</summary>
    public void GenerateBlunderAnalysisPoints() => SetBlunders(black_stat, white_stat);

    /// <summary>Those that the table of grades counts, and no others.</summary>
    public void GenerateBlunderAnalysisPointsLocal() => SetBlunders(GaojiWinrate.Stat(StoneColor.SC_BLACK), GaojiWinrate.Stat(StoneColor.SC_WHITE));

    /// <summary>The coach's key moves, numbered from 1, with what the curve says they cost.</summary>
    public void SetKeyMoves(IEnumerable<int> hands, Func<int, StoneColor> sideOfRound) => BlunderAnalysisPoints = BlunderPoints(
        from hand in hands
        let side = sideOfRound(hand - 1)
        let after = GetCureLineWinrateByHand(side, hand)
        where after is not null
        select (hand - 1, side, after.value, Percent.Round(after.value - (GetCureLineWinrateByHand(side, hand - 1) ?? after).value)));

    public void GeneratePerformLevel() => PerformLevelData = GetPerformLevel();

    public void GeneratePerformLevelLocal() =>
        PerformLevelData = PerformLevelData.Of(GaojiWinrate.Stat(StoneColor.SC_BLACK), GaojiWinrate.Stat(StoneColor.SC_WHITE));

    void SetBlunders(OrlenStat black, OrlenStat white) => BlunderAnalysisPoints = BlunderPoints(
        from own in new[] { (Side: StoneColor.SC_BLACK, Stat: black), (Side: StoneColor.SC_WHITE, Stat: white) }
        from move in own.Stat.fault_round
        let round = GaojiWinrate.GetWinRateByRound(move - 1)
        where round?.ActualWinrate is not null
        select (round.Round, own.Side, round.ActualWinrate!.WinPercent, 0 - round.ActualWinrate.WinPercentDiff));
}
