using proto.task;
using static proto.task.TaskAwardType;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The season's levels with their awards, and how far the user has come on them.</summary>
public sealed record SeasonTrack(FetchSeasonScoreTaskInfoResponse Score, FetchSeasonTaskInfoResponse Awards)
{
    public long Level => Score.cur_level ?? 0;

    public bool HasPass => Score.passport_level > 0;

    public bool HasEarlierAwards => !string.IsNullOrEmpty(Awards.pre_seasons_award_desc);

    /// <param name="tier">0 for the free awards, else the pass that they need.</param>
    public ClaimState StateOf(int tier, int level)
    {
        var isReached = Level >= level;
        // The first level whose award still waits; 0 when none does.
        if (Awards.can_get_award_sub_id.Find(entry => entry.vip_level == tier) is not { } first)
            return isReached && (Score.passport_level ?? 0) >= tier ? ClaimState.Claimed : ClaimState.Open;
        return first.min_sub_id > level ? ClaimState.Claimed
            : !isReached ? ClaimState.Open
            : first.min_sub_id > 0 ? ClaimState.Ready : ClaimState.Claimed;
    }

    /// <summary>A service that names no place for the pictures gets the built-in ones.</summary>
    public string PictureOf(AwardCfg award) => !string.IsNullOrEmpty(Awards.award_url_path)
        ? $"{Awards.award_url_path}{Math.Max(0, award.type ?? 0)}_{Math.Max(0, award.sub_type ?? 0)}.png"
        : "ui://CommonRes/" + ((TaskAwardType?)award.type, (GEMSTONE_TYPE_T?)award.sub_type) switch
        {
            (TASK_AWARD_MONEY, _) => award.count >= 5000 ? "goods-coins" : "goods-coin",
            (TASK_AWARD_ORLEN_SCORE, _) => "goods-ai-points",
            (TASK_AWARD_STONE, GEMSTONE_TYPE_T.GEMSTONE_TYPE_MAOYANSHI) => "medal-cats-eye",
            (TASK_AWARD_STONE, GEMSTONE_TYPE_T.GEMSTONE_TYPE_LVBAOSHI) => "medal-emerald",
            (TASK_AWARD_STONE, GEMSTONE_TYPE_T.GEMSTONE_TYPE_LANBAOSHI) => "medal-sapphire",
            (TASK_AWARD_STONE, GEMSTONE_TYPE_T.GEMSTONE_TYPE_HONGBAOSHI) => "medal-ruby",
            (TASK_AWARD_STONE, GEMSTONE_TYPE_T.GEMSTONE_TYPE_ZUANSHI) => "medal-diamond",
            _ => "goods-gift",
        };

    /// <summary>An award's words are its label, or "label|tip".</summary>
    public static (string Label, string Tip) WordsOf(AwardCfg award) =>
        (award.desc ?? "").Split('|') is var parts && parts.Length == 2 ? (parts[0], parts[1]) : (parts[0], parts[0]);
}
