using proto.game;

namespace Mochuan.Practice.Guess;

/// <summary>The stages, limits and fees of support.</summary>
public static class SupportTerms
{
    public const long MostInFlyCutterGame = clientconstants.BET_AMOUNT_HARD_LIMIT, MostInOtherGame = 1_000_000;

    /// <summary>In the seven-game field a stage also ends by the clock, and its last seconds are counted down.</summary>
    public const int SecondsOfAStage = 90, SecondsCountedDown = 20;

    /// <summary>The last move of each stage. Nobody here is certified, so other games have one stage.</summary>
    public static readonly int[] FlyCutterStages = [15, 30, 50], OtherStages = [50];

    public static StakeFees Fees { get; } = new([(10_000, 100), (100_000, 500), (1_000_000, 2000), (MostInFlyCutterGame, 10_000)]);

    /// <summary>On a small board the one stage would last until the game is decided.</summary>
    public static bool Allow(Match match) => match.IsFlyCutter || match.Rule.boardsize == BoardSize.BS_19;

    /// <summary>What clients are told when a game begins.</summary>
    public static SupportCfg Describe(Match match)
    {
        var config = new SupportCfg { allow_support = match.IsFlyCutter };
        if (!match.IsFlyCutter)
            return config;
        config.allow_use_item = true;
        config.support_limit = new() { single_min_money = StakeDraft.LeastCoins, single_max_money = MostInFlyCutterGame };
        config.sections.AddRange(FlyCutterStages.Select((last, stage) =>
            new SupportSection { stage = stage, start_hand = stage == 0 ? 0 : FlyCutterStages[stage - 1] + 1, end_hand = last }));
        return config;
    }
}
