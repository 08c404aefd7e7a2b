namespace Mochuan.Rules;

/// <summary>A row in the list of a player's supporters.</summary>
public sealed record GuessSupporter(string nickname, long bet_money, bool IsOnComputer, bool IsSelf);
