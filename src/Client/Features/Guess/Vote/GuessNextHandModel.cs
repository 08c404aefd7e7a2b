using proto.game;
using vote_svr;

namespace Mochuan.Client.Features.Guess;

/// <summary>The watched room's question, everybody's votes on it, and what the user has at stake. A choice is 1 for A, 2 for B, 3 for C.</summary>
public sealed class GuessNextHandModel
{
    public const string Letters = "ABC";

    /// <summary>Null in a room that is not for votes.</summary>
    public VoteCfg? voteCfg { get; private set; }

    /// <summary>Null while there is no configuration.</summary>
    public VoteRound? Round { get; private set; }

    /// <summary>The service fees; null until the server has told them.</summary>
    public List<VoteFeeSection>? cfgSections { get; set; }

    public VoteTally[] Tallies { get; private set; } = [new(), new(), new()];

    public List<VotePoint> pointList { get; set; } = [];

    /// <summary>The choice that is marked on the panel; 0 for none.</summary>
    public int currentChose { get; set; }

    /// <summary>The choice that the user is bound to in this round; 0 for none yet.</summary>
    public int actualSelectIndex { get; set; }

    public long ticket_sum { get; set; }

    public int daily_free_vote_left_num { get; private set; }

    /// <summary>The votes that the user may still cast in this round.</summary>
    public int suplusCount { get; set; }

    public bool VoteOverWarn { get; set; }

    /// <summary>Null until the round has ended.</summary>
    public VoteChessNotify? Answer { get; set; }

    /// <summary>How the user's vote has fared; null until that is told.</summary>
    public UserTreasureBoxChangeNotify? Result { get; set; }

    public UserTreasureBoxInfo Box { get; set; } = new();

    /// <summary>The world's time at which the countdown ends.</summary>
    public double WaitEnd { get; set; }

    public int answerCount => voteCfg?.vote_options.Count > 2 ? 3 : 2;

    public bool IsOpen => Round is not null && !VoteOverWarn && Answer is null;

    public bool IsAllowFreeChat => voteCfg?.allow_free_chat is not (0 or null);

    public bool IsLastRound => voteCfg is { current_round_number: { } number } && number == voteCfg.field_round_count;

    /// <summary>The game is named only with the answer.</summary>
    public string Title => Answer is { } game
        ? StrUtil.GetStr(
            "棋谱 {0}[{1}](黑) VS {2}[{3}](白){4}",
            UserInfoHelp.GetReadableName(game.black_name ?? "", game.black_en_name ?? ""), UIHelper.GetGradeString(game.black_grade ?? 0),
            UserInfoHelp.GetReadableName(game.white_name ?? "", game.white_en_name ?? ""), UIHelper.GetGradeString(game.white_grade ?? 0),
            game.chess_date)
        : StrUtil.GetStr(voteCfg?.game_desc ?? "");

    public static string Letter(int? choice) => choice is 2 or 3 ? $"{Letters[choice.Value - 1]}" : "A";

    /// <summary>Nothing above the highest tier; null while the fees are not known.</summary>
    public long? Fee(long tickets) => cfgSections is null ? null : cfgSections.Find(section => section.threshold_ticket >= tickets)?.fee_money ?? 0;

    public long Price(long tickets) => tickets * (voteCfg?.money_per_ticket ?? 0);

    public bool isQuota(long tickets) => (voteCfg?.vote_limit?.single_max_ticket ?? 0) < tickets;

    public bool isSumQuota(long tickets) => (voteCfg?.vote_limit?.single_round_max_ticket ?? 0) < ticket_sum + tickets;

    /// <summary>The stakes stay closed until the vote server has spoken of the round.</summary>
    public void BeginRound(VoteCfg? config, VoteRound? round)
    {
        if (round?.Room != Round?.Room || round?.Field != Round?.Field)
            Box = new();
        (voteCfg, Round, Answer, Result, VoteOverWarn) = (config, round, null, null, false);
        (currentChose, actualSelectIndex, ticket_sum, suplusCount, WaitEnd) = (0, 0, 0, 0, 0);
        pointList = [];
        SetTallies([]);
    }

    public void SetSummary(UserVoteSummary? own) =>
        (suplusCount, ticket_sum, daily_free_vote_left_num) = (own?.left_num ?? 0, own?.ticket_sum ?? 0, own?.daily_free_vote_left_num ?? 0);

    public void SetTallies(List<ChoiceVoteInfo> choices)
    {
        Tallies = [new(), new(), new()];
        foreach (var choice in choices)
            if (TallyOf(choice.choice_vote_summary?.choice) is { } tally)
                (tally.Summary, tally.Votes) = (choice.choice_vote_summary!, choice.vote_list);
    }

    public VoteTally? TallyOf(int? choice) => Tallies.ElementAtOrDefault((choice ?? 0) - 1);
}
