namespace Mochuan.Practice.Money;

/// <summary>What a user gains of one asset, or loses when the amount is negative.</summary>
public sealed record WalletChange(long Uid, Asset Asset, long Amount);
