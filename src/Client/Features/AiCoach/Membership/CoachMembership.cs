using Mochuan.Client.Features.Shop;
using proto.shop;
using static proto.shop.GoodsInfoType;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>In words, which of the coach's memberships a user has: the coach, the tree, or the edition with both.</summary>
public sealed class CoachMembership(M_GetAiCoachGoodsCfgResponse shelf, long now)
{
    const string Coach = "AI私教", Tree = "苍梧", Both = "澜庭版";

    readonly long coach = shelf.ai_coach_time_s ?? 0, tree = shelf.ai_coach_tree_time_s ?? 0;

    public bool IsActive => now < Math.Max(coach, tree);

    List<GoodsItem> Subscriptions =>
        [.. shelf.subscribed_good.Select(goods => new GoodsItem(goods)).OrderBy(goods => (goods.type != GT_AI_TUTOR_AND_CANGWU, goods.type))];

    /// <summary>Empty for goods that do not renew.</summary>
    public static string Renewal(GoodsItem goods) =>
        goods.cfg.subscribe_info?.period_type switch { 3 => StrUtil.GetStr("连续包月"), 4 => StrUtil.GetStr("连续包季"), 5 => StrUtil.GetStr("连续包年"), _ => "" };

    /// <summary>The main state first.</summary>
    public List<string> Lines()
    {
        if (Subscriptions is [_, ..] running)
            return running.ConvertAll(goods => $"{Name(goods)}-{Renewal(goods)}".TrimEnd('-'));
        var common = Math.Min(coach, tree);
        List<string> lines = now < common ? [StrUtil.GetStr("澜庭版至：{0}", Date(common))] : [];
        if (coach > Math.Max(now, common))
            lines.Add(StrUtil.GetStr("AI私教至：{0}", Date(coach)));
        if (tree > Math.Max(now, common))
            lines.Add(StrUtil.GetStr("苍梧至：{0}", Date(tree)));
        return IsActive ? lines : [StrUtil.GetStr(coach > 0 ? "AI私教已过期" : tree > 0 ? "苍梧权益已过期" : "开通AI私教 享专属权益")];
    }

    /// <summary>For the entry on the profile page.</summary>
    public string Subtitle() =>
        Subscriptions is [var first, ..] && Renewal(first) is { Length: > 0 } renewal ? renewal
        : IsActive ? Date(new[] { coach, tree }.Where(end => end > now).Min())
        : StrUtil.GetStr(coach + tree > 0 ? "已过期" : "未开通");

    static string Date(long seconds) => UtilityTools.ChangeTimeStampToYMD(seconds);

    static string Name(GoodsItem goods) => goods.type switch
    {
        GT_AI_PRIVATE_TUTOR => StrUtil.GetStr(Coach),
        GT_AI_CANGWU => StrUtil.GetStr(Tree),
        GT_AI_TUTOR_AND_CANGWU => StrUtil.GetStr(Both),
        _ => goods.name,
    };
}
