namespace Mochuan.Practice.Guess;

/// <summary>A stake that has been taken. Cards are paid by the house: they are no part of the stage's coins.</summary>
sealed record TakenStake(long Uid, int Stage, StoneColor Side, StakeDraft Stake, long Fee, DateTimeOffset Time)
{
    /// <summary>Takes the stake from the wallet. The fee is entered apart.</summary>
    public WalletChange Charge => Stake.Item is { } card ? new(Uid, AssetOf(card), -Stake.ItemCount) : new(Uid, Asset.Coins, -Stake.Coins);

    /// <summary>Gives stake and fee back. Cards have no fee.</summary>
    public WalletChange Refund => Charge with { Amount = Fee - Charge.Amount };

    public static Asset AssetOf(DoubleCard card) => Asset.Item(card.Id);
}
