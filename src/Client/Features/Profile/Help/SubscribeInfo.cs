using Mochuan.Client.Features.Shop;

namespace Mochuan.Client.Features.Profile;

/// <summary>A membership that renews by itself, and its words.</summary>
public sealed record SubscribeInfo(int item_id, int subscribe_type, int period_type, int status, int member_type)
{
    /// <summary>The kinds of membership and of AI coach, the one that is shown before the others first.</summary>
    public static readonly int[] Memberships = [2, 1, 3], Coaches = [16, 14, 15];

    static readonly Dictionary<int, string> Channels = new() { [1] = "App Store", [2] = "支付宝", [3] = "飞笺" };

    static readonly Dictionary<int, (string Name, string Question)> Kinds = new()
    {
        [1] = ("黄金", "取消后钻石消费9折、任务奖励等特权将在到期后失效，仍确定取消{0}吗"),
        [2] = ("白金", "取消后钻石消费8折、任务奖励等特权将在到期后失效，仍确定取消{0}吗"),
        [3] = ("跃棋", "取消后人机对弈、题库等特权将在到期后失效，仍确定取消{0}吗"),
        [14] = ("AI私教", "取消后AI私教相关权益将在到期后失效，仍确定取消{0}吗"),
        [15] = ("苍梧", "取消后苍梧相关权益将在到期后失效，仍确定取消{0}吗"),
        [16] = ("澜庭版", "取消后澜庭版相关权益将在到期后失效，仍确定取消{0}吗"),
    };

    public bool IsActive => status == 1;

    public bool IsAppStore => subscribe_type == 1;

    public string Channel => StrUtil.GetStr(Channels.GetValueOrDefault(subscribe_type, ""));

    public string Period => StringHelper.Either(VipPrices.Renewal(period_type), StrUtil.GetStr("连续包月/季/年"));

    public string Kind => StrUtil.GetStr(Kinds[member_type].Name);

    public string CancelQuestion => StrUtil.GetStr(Kinds[member_type].Question, Period);

    /// <summary>The subscription of these kinds that is shown. One that still costs money is never hidden behind a cancelled one.</summary>
    public static SubscribeInfo? Pick(JsonElement reply, int[] kinds) => reply.GetJsonList("subscribe_info")
        .Select(json => new SubscribeInfo(
            json.GetJsonInt("item_id"), json.GetJsonInt("subscribe_type"), json.GetJsonInt("period_type"),
            json.GetJsonInt("status"), json.GetJsonInt("member_type")))
        .Where(info => reply.GetJsonResult() == 0 && kinds.Contains(info.member_type))
        .MinBy(info => (!info.IsActive, Array.IndexOf(kinds, info.member_type)));
}
