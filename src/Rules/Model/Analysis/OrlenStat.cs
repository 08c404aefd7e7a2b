namespace Mochuan.Rules.Model;

/// <summary>A report's summary of one player's moves.</summary>
/// <param name="levels">How many moves have each grade, from the best to the faults.</param>
/// <param name="winrate_lose">What a move lost on average, as a fraction.</param>
/// <param name="fault_round">Move numbers, from 1.</param>
public sealed record OrlenStat(int total, IReadOnlyList<int> levels, float winrate_lose, IReadOnlyList<int> fault_round)
{
    public static readonly OrlenStat None = Read(default);

    public int Count(int grade) => levels[grade - MoveGrade.Best];

    /// <summary>Reports count their levels the other way round: 5 is the best.</summary>
    public static int LevelOf(int grade) => MoveGrade.Fault + 1 - grade;

    public static OrlenStat Read(JsonElement json) => new(
        json.GetJsonInt("total"),
        [.. MoveGrade.All.Select(grade => json.GetJsonInt($"level{LevelOf(grade)}"))],
        json.GetJsonFloat("winrate_lose"),
        [.. json.GetJsonList("fault_round").Select(round => Numbers.Read<int>(round.ToString()) ?? 0)]);
}
