namespace Mochuan.Rules;

/// <summary>A stake while it is put together: coins, or cards of one kind, never both.</summary>
public sealed record StakeDraft(long Coins = 0, DoubleCard? Item = null, int ItemCount = 0)
{
    public const int LeastCoins = 1000;
    public const string NeverBoth = "不能同时使用墨币和加倍道具支持";

    public long Worth => Item is null ? Coins : (long)Item.Worth * ItemCount;

    /// <summary>The share of all coins of a stage that falls to a stake on the winner. Both sums include the stake.</summary>
    public static long Share(long stake, long onSide, long onBoth) => stake == 0 ? 0 : (long)((decimal)stake * onBoth / onSide + .5m);

    /// <summary>What the stake brings if the side wins and nobody stakes after it.</summary>
    public long Return(RangeInfo stage, StoneColor side) =>
        Item?.Return(ItemCount, stage[side].Multiple) ?? Share(Coins, stage[side].Money + Coins, stage.TotalMoney + Coins);

    /// <summary>Why no further card of this kind can go in; null when it can.</summary>
    public string? RefusalOf(DoubleCard card, int owned) =>
        Coins > 0 ? NeverBoth
        : owned <= CountOf(card) ? "道具不足"
        : Item is not null && Item != card ? "每次只能使用同一种道具支持"
        : ItemCount == card.MostAtOnce ? "超过单次支持限额"
        : null;

    public int CountOf(DoubleCard card) => Item == card ? ItemCount : 0;
}
