namespace Mochuan.Practice.Money;

/// <summary>Something that is owned in whole numbers. A feature may name more of them; the name is stored.</summary>
public sealed record Asset(string Name)
{
    internal const string ItemPrefix = "item ";

    public static readonly Asset Coins = new("coins"), Diamonds = new("diamonds"), AiPoints = new("ai points");

    /// <summary>A counted item, by its id in the shop.</summary>
    public static Asset Item(int id) => new(ItemPrefix + id);
}
