namespace Mochuan.Rules.Model;

/// <summary>How good a move was.</summary>
/// <param name="thisRoundEvalue">3 the best, 4 excellent, 5 good, 6 poor, 7 a mistake.</param>
/// <param name="winPercent">The player's chances after it.</param>
/// <param name="winRateDecress">What it lost of them.</param>
public sealed record ThisRoundEvaluate(int round, StoneColor color, int thisRoundEvalue, double winPercent, double winRateDecress);
