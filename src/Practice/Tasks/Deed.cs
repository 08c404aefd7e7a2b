namespace Mochuan.Practice.Tasks;

/// <summary>What a user does that tasks count. The name is stored.</summary>
public enum Deed
{
    /// <summary>Once on each day that the user signs in.</summary>
    Visit,
    Game,
    FlyCutterGame,
    Problem,
    Purchase,

    /// <summary>Once for each question of the vote room that the user answers.</summary>
    Vote,

    /// <summary>A support for a player.</summary>
    Stake,
    StakedCoins,
    FlyCutterStakedCoins,
}
