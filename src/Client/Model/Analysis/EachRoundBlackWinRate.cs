namespace Mochuan.Client.Model;

/// <summary>The AI's view of the position before each move, and how good the moves were by it. The first move is round 0.</summary>
public sealed class EachRoundBlackWinRate
{
    readonly Dictionary<int, BlackWinRate> rates = [];

    int excellent, feasible, poor;

    /// <summary>What an excellent, a good and a poor move may lose of its player's chances, in percent.</summary>
    public void SetOrLenRateThreshold(int excellent, int feasible, int poor) =>
        (this.excellent, this.feasible, this.poor) = (excellent, feasible, poor);

    public int GradeOfLoss(double loss) => MoveGrade.OfLoss(loss, excellent, feasible, poor);

    public void SetBlackWinRateByRound(int round, BlackWinRate rate) => rates[round] = rate;

    public void RemobeBlackWinRateByRound(int round) => rates.Remove(round);

    public BlackWinRate? GetBlackWinRateByRound(int round) => rates.GetValueOrDefault(round);

    /// <summary>How good a move was; null until the AI has seen the position after it.</summary>
    public ThisRoundEvaluate? GetThisRoundOrLenEvaluate(int round)
    {
        if (GetBlackWinRateByRound(round) is not { ThisRoundColor: var color and (StoneColor.SC_BLACK or StoneColor.SC_WHITE) } before
            || GetBlackWinRateByRound(round + 1) is not { } after)
            return null;
        double loss = Math.Round(before.WinPercent(color) - after.WinPercent(color), 1);
        // A move that turns out better than the AI expected is no mistake.
        int grade = loss == 0 ? MoveGrade.Best : GradeOfLoss(loss);
        return new(round, color, grade, after.WinPercent(color), loss);
    }

    /// <summary>The moves before a round that cost either player most, in the order of the game.</summary>
    public IEnumerable<ThisRoundEvaluate> GetBlunderAnalysisPoints(int maxround) => Enumerable.Range(0, maxround)
        .Select(GetThisRoundOrLenEvaluate)
        .OfType<ThisRoundEvaluate>()
        .OrderByDescending(move => move.winRateDecress)
        .GroupBy(move => move.color, (_, moves) => Blunders([.. moves]))
        .SelectMany(moves => moves)
        .OrderBy(move => move.round);

    /// <summary>The mistakes among the five worst moves, and poor moves where there are fewer than three.</summary>
    static IEnumerable<ThisRoundEvaluate> Blunders(List<ThisRoundEvaluate> worstFirst)
    {
        var mistakes = worstFirst.Take(5).Where(move => move.thisRoundEvalue == MoveGrade.Fault).ToList();
        return mistakes.Concat(worstFirst.Where(move => move.thisRoundEvalue == MoveGrade.Poor).Take(3 - mistakes.Count));
    }
}
