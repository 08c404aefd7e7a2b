namespace Mochuan.Client.Features.Shop;

/// <summary>What a quantity costs in diamonds.</summary>
/// <param name="Most">The most that the balance and the dearest pack pay for together.</param>
/// <param name="RechargeLevel">The pack that makes up for missing diamonds; null when the balance is enough.</param>
public sealed record PayQuote(int Count, int Total, int Most, GoodsItem? RechargeLevel)
{
    /// <summary>Null while no packs of diamonds are known.</summary>
    public static PayQuote? For(int wanted, int unitPrice, int balance, IReadOnlyList<GoodsItem> packs)
    {
        if (packs.MaxBy(pack => pack.discountPrice) is not { } dearest)
            return null;
        // Reckoned in 64 bits, and capped at what an order can carry.
        var means = Math.Min((long)balance + dearest.FirstCount, int.MaxValue);
        var most = unitPrice > 0 ? (int)(means / unitPrice) : int.MaxValue;
        var count = Math.Min(wanted, most);
        var total = count * Math.Max(0, unitPrice);
        return new(count, total, most, total > balance ? PropGear(total - balance, packs) : null);
    }

    /// <summary>The smallest pack that is large enough, or else the largest.</summary>
    static GoodsItem? PropGear(int missing, IReadOnlyList<GoodsItem> packs) =>
        packs.Where(pack => pack.FirstCount >= missing).MinBy(pack => pack.FirstCount) ?? packs.MaxBy(pack => pack.FirstCount);
}
