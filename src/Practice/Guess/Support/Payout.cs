namespace Mochuan.Practice.Guess;

/// <summary>What one supporter has staked on a game and has been paid.</summary>
/// <param name="Rank">Among the game's supporters, by coins won; from 1.</param>
sealed record Payout(long Uid, long Staked, long Won, int Rank = 0);
