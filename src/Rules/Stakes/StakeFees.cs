namespace Mochuan.Rules;

/// <summary>What a stake costs on top of itself: the fee of the lowest tier that holds it, and nothing above the highest.</summary>
public sealed class StakeFees(IEnumerable<(long UpTo, long Fee)> tiers)
{
    public static readonly StakeFees None = new([]);

    /// <summary>Ascending. Of two with the same bound, the later one counts.</summary>
    public IReadOnlyList<(long UpTo, long Fee)> Tiers { get; } = [.. tiers.Reverse().DistinctBy(tier => tier.UpTo).OrderBy(tier => tier.UpTo)];

    public long GetSeverMoney(long amount) => amount == 0 ? 0 : Tiers.FirstOrDefault(tier => amount <= tier.UpTo).Fee;

    /// <summary>The largest stake up to the wanted one that can be paid together with its fee; 0 when there is none.</summary>
    public long Fit(long wanted, long balance) => Tiers
        .Select(tier => Math.Min(tier.UpTo, balance - tier.Fee))
        .Append(balance)
        .Select(stake => Math.Min(stake, wanted))
        .Where(stake => stake > 0 && stake + GetSeverMoney(stake) <= balance)
        .DefaultIfEmpty()
        .Max();
}
