namespace Mochuan.Client.Features.Guess;

/// <summary>What the support bar shows.</summary>
/// <param name="StoneColor">The side that the user backs, if any.</param>
public sealed record RealTimeSupportRation(StoneColor StoneColor, long WhiteMoney, long BlackMoney);
