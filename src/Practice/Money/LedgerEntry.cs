namespace Mochuan.Practice.Money;

/// <summary>A change that was made, and the balance after it.</summary>
/// <param name="Reason">A text for the user, in Simplified Chinese: the pages that show a ledger translate it.</param>
public sealed record LedgerEntry(long Uid, Asset Asset, long Amount, long Balance, string Reason, DateTimeOffset Time);
