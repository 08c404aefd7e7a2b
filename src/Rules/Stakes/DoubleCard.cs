namespace Mochuan.Rules;

/// <summary>An item that is staked in place of the coins it is worth, and doubles the gain.</summary>
public sealed record DoubleCard(int Id, int Worth)
{
    const double LowestMultiple = 1.2, HighestMultiple = 5;

    public static IReadOnlyList<DoubleCard> All { get; } =
        [new(68, 10_000), new(45, 100_000), new(34, 1_000_000), new(36, 5_000_000), new(38, 10_000_000), new(62, 20_000_000)];

    /// <summary>The transit server takes the worth of a stake in 32 bits.</summary>
    public int MostAtOnce => int.MaxValue / Worth;

    public static DoubleCard? Find(int? id) => All.FirstOrDefault(card => card.Id == id);

    /// <summary>What so many cards bring on a side with this multiple.</summary>
    public long Return(int count, double multiple) =>
        (long)Math.Round((2 * Math.Clamp(multiple, LowestMultiple, HighestMultiple) - 1) * Worth * count);
}
