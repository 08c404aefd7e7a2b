using proto;

namespace Mochuan.Client.Features.Chat;

/// <summary>How many coins and shares a red packet may have.</summary>
public sealed class RedpacketData : SessionSingleton<RedpacketData>
{
    public long minMoney { get; private set; } = 100;

    public long maxMoney { get; private set; } = 100_000_000;

    public IReadOnlyList<RedPackageRangePara> RedPackageNumRange { get; private set; } = [];

    /// <summary>The fewest and the most shares for the amount that was set last.</summary>
    public int minNum { get; private set; } = 1;

    public int maxNum { get; private set; } = 100;

    /// <summary>The user's choice stays for the next packet.</summary>
    public bool IsEven { get; set; }

    public void SetLimits(RedPackageFuncPara limits) =>
        (minMoney, maxMoney, RedPackageNumRange) = (limits.total_money_min ?? 0, limits.total_money_max ?? 0, limits.range_para_ary);

    /// <summary>The last range that holds the amount decides; without one the numbers stay.</summary>
    public void setMinMaxNum(long amount)
    {
        var range = RedPackageNumRange.LastOrDefault(range =>
            (range.is_min_money_contain ? amount >= range.min_money : amount > range.min_money)
            && (range.is_max_money_contain ? amount <= range.max_money : amount < range.max_money));
        if (range is not null)
            (minNum, maxNum) = (range.min_count, range.max_count);
    }
}
