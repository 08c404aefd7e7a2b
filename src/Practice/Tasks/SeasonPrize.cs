/*
 * Derives the awards of a season level from its number by a fixed pattern, so no table is stored.
 * The order of the switch arms matters: tens are tested first, so level 20 gives the ruby although
 * it also divides by 4. Free level 3 falls through to 500 + 300 = 800 coins.
 */
using proto.task;

namespace Mochuan.Practice.Tasks;

/// <summary>One award on the season's track.</summary>
sealed record SeasonPrize(TaskAwardType Type, Asset Asset, string Name, long Count, int SubType = 0)
{
    public const int Levels = 30, LevelsToABigAward = 10;

    /// <summary>What a level gives to everybody, or to holders of the pass.</summary>
    public static SeasonPrize[] Of(int level, bool withPass) => (withPass, level) switch
    {
        (false, _) when level % LevelsToABigAward == 0 => [Gem(Medal.Ruby)],
        (false, _) when level % 4 == 0 => [Gem(Medal.CatsEye)],
        (false, _) when level % 4 == 2 => [Points(20)],
        (false, _) => [Coins(500 + 100 * level)],
        (true, _) when level % LevelsToABigAward == 0 => [Coins(2000 * level), Gem(Medal.Diamond)],
        (true, _) when level % 4 == 0 => [Coins(10_000), Gem(Medal.Sapphire)],
        (true, _) when level % 4 == 3 => [Points(60)],
        (true, _) => [Coins(5000)],
    };

    static SeasonPrize Coins(long count) => new(TaskAwardType.TASK_AWARD_MONEY, Asset.Coins, "墨币", count);

    static SeasonPrize Points(long count) => new(TaskAwardType.TASK_AWARD_ORLEN_SCORE, Asset.AiPoints, "澄弈积分", count);

    /// <summary>
    /// Gems share one award type, so the medal's id goes along as sub-type to tell them apart.
    /// </summary>
    static SeasonPrize Gem(Medal medal) => new(TaskAwardType.TASK_AWARD_STONE, medal.Asset, medal.Name, 1, medal.Id);
}
