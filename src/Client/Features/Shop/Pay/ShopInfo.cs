namespace Mochuan.Client.Features.Shop;

/// <summary>What the pay window is to sell. After the delivery it travels with the event Pay_BuyResponse.</summary>
public sealed record ShopInfo(GoodsItem goodsItem)
{
    /// <summary>A membership, which is bought one at a time.</summary>
    public bool IsVipCard { get; init; }

    /// <summary>One of the offers that the home page shows.</summary>
    public bool IsOffer { get; init; }

    /// <summary>The page that has offered the goods, if one has.</summary>
    public WebShopInfo? Page { get; init; }

    /// <summary>Runs when the user has seen what was delivered.</summary>
    public Action? AfterDelivery { get; init; }
}
