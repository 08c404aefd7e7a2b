using Mochuan.Client.Features.Guess;

namespace Mochuan.Practice.Guess;

/// <summary>A stake that has been taken. Cards are paid by the house: they are no part of the stage's coins.</summary>
sealed record TakenStake(long Uid, int Stage, StoneColor Side, StakeDraft Stake, long Fee, DateTimeOffset Time)
{
    /// <summary>What was taken from the wallet, or with the other sign what gives it back.</summary>
    public WalletChange Cost(int sign) =>
        Stake.Item is { } card ? new(Uid, AssetOf(card), sign * Stake.ItemCount) : new(Uid, Asset.Coins, sign * (Stake.Coins + Fee));

    public static Asset AssetOf(DoubleCard card) => new($"double card {card.Id}");
}
