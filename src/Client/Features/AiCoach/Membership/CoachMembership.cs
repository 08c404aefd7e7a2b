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

    /// <summary>Until then the user has both.</summary>
    long Common => Math.Min(coach, tree);

    List<GoodsItem> Subscriptions =>
        [.. shelf.subscribed_good.Select(goods => new GoodsItem(goods)).OrderBy(goods => (goods.type != GT_AI_TUTOR_AND_CANGWU, goods.type))];

    /// <summary>Empty for goods that do not renew.</summary>
    public static string Renewal(GoodsItem goods) => VipPrices.Renewal(goods.cfg.subscribe_info?.period_type);

    /// <summary>What follows the price of goods that last so many seconds.</summary>
    public static string PeriodSuffix(long seconds) =>
        seconds < 1 ? "" : StrUtil.GetStr((seconds / TimeSpan.SecondsPerDay) switch { < 50 => "/月", > 364 => "/年", _ => "/季" });

    /// <summary>The main state first.</summary>
    public List<string> Lines()
    {
        if (Subscriptions is [_, ..] running)
            return [.. running.Select(goods => $"{Name(goods)}-{Renewal(goods)}".TrimEnd('-')), .. running is [var only] ? Beside(only.type) : []];
        if (!IsActive)
            return [StrUtil.GetStr(coach > 0 ? "AI私教已过期" : tree > 0 ? "苍梧权益已过期" : "开通AI私教 享专属权益")];
        return now < Common ? [StrUtil.GetStr("澜庭版至：{0}", Date(Common)), .. Longer()] : Longer();
    }

    /// <summary>For the entry on the profile page.</summary>
    public (string Title, string Subtitle) GetProfileEntryTexts()
    {
        var subscription = Subscriptions.FirstOrDefault();
        var kind = subscription?.type
            ?? (now < Common ? GT_AI_TUTOR_AND_CANGWU : now < tree || coach == 0 && tree > 0 ? GT_AI_CANGWU : GT_AI_PRIVATE_TUTOR);
        var (title, end) = kind switch
        {
            GT_AI_CANGWU => (Tree, tree),
            GT_AI_TUTOR_AND_CANGWU => ("AI私教·澜庭版", Common > 0 ? Common : Math.Max(coach, tree)),
            _ => (Coach, coach > 0 ? coach : tree),
        };
        var subtitle = VipPrices.Running(subscription?.cfg.subscribe_info?.period_type) is { Length: > 0 } running ? running
            : end < 1 ? StrUtil.GetStr("未开通")
            : subscription is not null || IsActive ? Date(end)
            : StrUtil.GetStr("已过期");
        return (StrUtil.GetStr(title), subtitle);
    }

    static string Date(long seconds) => UtilityTools.ChangeTimeStampToYMD(seconds);

    static string Name(GoodsItem goods) => goods.type switch
    {
        GT_AI_PRIVATE_TUTOR => StrUtil.GetStr(Coach),
        GT_AI_CANGWU => StrUtil.GetStr(Tree),
        GT_AI_TUTOR_AND_CANGWU => StrUtil.GetStr(Both),
        _ => goods.name,
    };

    /// <summary>The line of the membership that outlasts the other, if one does.</summary>
    List<string> Longer() =>
        coach > tree ? [StrUtil.GetStr("AI私教至：{0}", Date(coach))] : tree > coach ? [StrUtil.GetStr("苍梧至：{0}", Date(tree))] : [];

    /// <summary>What the user has beside a single subscription. With the other half it makes the edition with both.</summary>
    List<string> Beside(GoodsInfoType subscribed) => subscribed switch
    {
        GT_AI_CANGWU when coach > Math.Max(tree, now) => [StrUtil.GetStr("澜庭版至：{0}", Date(coach))],
        GT_AI_PRIVATE_TUTOR when tree > Math.Max(coach, now) => [StrUtil.GetStr("澜庭版至：{0}", Date(tree))],
        GT_AI_TUTOR_AND_CANGWU when Common > 0 && (now < Common || !IsActive) => Longer(),
        _ => [],
    };
}
