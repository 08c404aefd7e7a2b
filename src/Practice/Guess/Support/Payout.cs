namespace Mochuan.Practice.Guess;

/// <summary>What one supporter has staked on a game and has been paid.</summary>
/// <param name="Rank">Among the game's supporters, by what they have gained; from 1.</param>
sealed record Payout(long Uid, long Staked, long Won, int Rank = 0)
{
    /// <summary>Nothing where a stake has only come back.</summary>
    public long Gain => Won - Staked;
}
