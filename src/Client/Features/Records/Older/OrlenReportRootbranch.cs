using Mochuan.Client.Features.Ai;

namespace Mochuan.Client.Features.Records;

/// <summary>What a report says about one played move. Its figures are those of the move's player, after the move.</summary>
/// <param name="root_round">The move's number, from 1.</param>
/// <param name="Rate">In percent.</param>
/// <param name="root_score">Null in a report without leads.</param>
/// <param name="Grade">A <see cref="MoveGrade"/>.</param>
/// <param name="Best">The AI's first candidate in the place of the move.</param>
public sealed record OrlenReportRootbranch(int root_round, SetPiece root_move, float Rate, float? root_score, int Grade, KatagoData? Best)
{
    /// <summary>What the move has lost against the AI's, in percent.</summary>
    public float Loss => MathF.Round((Best?.WinRate ?? Rate) - Rate, 3);

    public float RateOf(StoneColor side) => side == root_move.side ? Rate : 100 - Rate;

    public float? ScoreOf(StoneColor side) => side == root_move.side ? root_score : 0 - root_score;

    public static OrlenReportRootbranch Read(JsonElement entry, int boardSize) => new(
        entry.GetJsonInt("root_round"),
        OlderAi.ReadMove(entry.GetJsonDictionary("root_move"), "color"),
        ReadPercent(entry, "root_win_rate"),
        (float?)RoundWrapper.Number(entry, "root_score"),
        MoveGrade.All.FirstOrDefault(grade => OrlenStat.LevelOf(grade) == entry.GetJsonInt("root_winrate_level"), MoveGrade.Excellent),
        entry.GetJsonList("branch").Select(branch => OlderAi.LineOf(
            branch.GetJsonList("path").Select(move => OlderAi.ReadMove(move, "color")),
            boardSize,
            ReadPercent(branch, "win_rate"),
            branch.GetJsonFloat("score2"))).FirstOrDefault());

    public static float ReadPercent(JsonElement json, string key) => (float)Math.Round((RoundWrapper.Number(json, key) ?? 0) * 100, 3);
}
