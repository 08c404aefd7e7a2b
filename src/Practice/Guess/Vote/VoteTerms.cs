using vote_svr;

namespace Mochuan.Practice.Guess;

/// <summary>The prices and limits of votes, and what the treasure boxes add.</summary>
public static class VoteTerms
{
    public const int CoinsATicket = 100, MostAtOnce = 2000, MostInARound = 3000;
    public const int Rounds = 5, VotesARound = 2, FreeVotesADay = 3;

    /// <summary>What the season pass gives back of the tickets that a whole set has lost.</summary>
    public const int PercentOfRebate = 10, LeastLossForRebate = 10;

    /// <summary>Each level of the box adds so much to its coins, and so many AI points.</summary>
    public const int PercentALevel = 10, PointsALevel = 10;

    const int FirstStreak = 3, HighestLevel = (int)TreasureBoxType.TreasureBoxTypeDiamond;

    public static readonly VoteFeeSection[] Fees =
    [
        new() { threshold_ticket = 10, fee_money = 10 },
        new() { threshold_ticket = 100, fee_money = 100 },
        new() { threshold_ticket = MostAtOnce, fee_money = 1000 },
    ];

    public static Article Rules(UserLanguage language) => new("猜下一手", "",
        language.Translate("每场{0}题。从棋盘上的字母中选出实战的下一手，用元宝投票：1两元宝{1}墨币。每题只能选一个字母，最多投{2}次。", Rounds, CoinsATicket, VotesARound),
        "答对的人按投入的比例分得这一题的全部元宝，存入宝箱。一场结束时宝箱打开，元宝换回墨币。陪练棋手也会参加投票。",
        language.Translate("连续答对{0}题，宝箱加成{1}%，之后每题再加{1}%，最多{2}%，并赠送澄弈积分。", FirstStreak, PercentALevel, HighestLevel * PercentALevel),
        language.Translate(
            "墨币不足时每天可以免费玩{0}次，答对得1两元宝。一场净输{1}两以上，赛季通行证返还其中的{2}%。", FreeVotesADay, LeastLossForRebate, PercentOfRebate));

    public static Article FeeRules(UserLanguage language) => new("服务费", "",
    [
        language.Translate("每次投票另收服务费。"),
        .. Fees.Select(tier => language.Translate("{0}两以内：{1}墨币", tier.threshold_ticket, tier.fee_money)),
        language.Translate("每次最多{0}两，每题最多{1}两。", MostAtOnce, MostInARound),
    ]);

    public static long Fee(long tickets) => tickets == 0 ? 0 : Fees.First(tier => tier.threshold_ticket >= tickets).fee_money!.Value;

    /// <summary>The level that so many right answers in a row reach.</summary>
    public static int BoxLevel(int streak) => Math.Clamp(streak - FirstStreak + 1, 0, HighestLevel);

    public static string InTickets(long coins) => ((decimal)coins / CoinsATicket).ToString("0.##", CultureInfo.InvariantCulture);
}
