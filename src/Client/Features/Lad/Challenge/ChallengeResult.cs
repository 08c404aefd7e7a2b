using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>One challenge from its start to the server's verdict.</summary>
/// <param name="time_s">The server's stamp, by which the report and shared links name it.</param>
/// <param name="Seconds">The time for each problem.</param>
public sealed record ChallengeResult(ChallengeLevel Level, long time_s, int Seconds, List<ChallengeResultInfo> challengeResultInfos)
{
    public const int Unlimited = -1;

    /// <summary>What it takes to pass, in the server's words; empty where it has none.</summary>
    public string PassMark { get; init; } = "";

    public bool success { get; set; }

    /// <summary>The challenges that are left today.</summary>
    public int challenge_left_count { get; set; }

    public string level => StrUtil.GetStrVariable(Level.level_desc ?? "");

    public string Verdict => StrUtil.GetStr(success ? "闯关成功" : "闯关失败");

    public int TotalSeconds => challengeResultInfos.Sum(info => info.time);

    public string time => StrUtil.GetStr("{0}分{1}秒", $"{TotalSeconds / 60:00}", $"{TotalSeconds % 60:00}");
}
