namespace Mochuan.Rules;

/// <summary>A membership as the screens show it.</summary>
/// <param name="Type">The number that user records, goods and privileges know it by.</param>
/// <param name="Word">Its name inside a sentence.</param>
public sealed record VipTier(int Type, string Word, string Title, string Mark)
{
    public static readonly VipTier None = new(0, "", "普通用户", "");
    public static readonly VipTier Gold = new(1, "黄金", "黄金vip", "ui://CommonRes/member-gold");
    public static readonly VipTier Platinum = new(2, "白金", "白金vip", "ui://CommonRes/member-platinum");
    public static readonly VipTier Study = new(3, "跃棋", "跃棋vip", "ui://CommonRes/member-study");

    /// <summary>In the order of the tabs.</summary>
    public static readonly IReadOnlyList<VipTier> Tabs = [Gold, Platinum, Study];

    /// <summary>From the lowest to the highest.</summary>
    public static readonly IReadOnlyList<VipTier> Ladder = [None, Study, Gold, Platinum];

    public int Tab => Math.Max(0, Type - 1);

    public static VipTier Of(int type) => Tabs.FirstOrDefault(tier => tier.Type == type) ?? None;

    public VipTier Below() => Ladder[Math.Max(0, Rank() - 1)];

    public bool IsBelow(VipTier other) => Rank() < other.Rank();

    int Rank() => Ladder.TakeWhile(tier => tier != this).Count();
}
