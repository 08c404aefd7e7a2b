using System.Globalization;
using vote_svr;

namespace Mochuan.Practice.Guess;

/// <summary>The prices and limits of votes, and what the treasure boxes add.</summary>
public static class VoteTerms
{
    public const int CoinsATicket = 100, MostAtOnce = 2000, MostInARound = 3000;
    public const int Rounds = 5, VotesARound = 2, FreeVotesADay = 3;

    /// <summary>Each level of the box adds so much to its coins, and so many AI points.</summary>
    public const int PercentALevel = 10, PointsALevel = 10;

    public static readonly VoteFeeSection[] Fees =
    [
        new() { threshold_ticket = 10, fee_money = 10 },
        new() { threshold_ticket = 100, fee_money = 100 },
        new() { threshold_ticket = MostAtOnce, fee_money = 1000 },
    ];

    public static readonly Article Rules = new("猜下一手", "",
        "每场5题。从棋盘上的字母中选出实战的下一手，用元宝投票：1两元宝100墨币。每题只能选一个字母，最多投2次。",
        "答对的人按投入的比例分得这一题的全部元宝，存入宝箱。一场结束时宝箱打开，元宝换回墨币。陪练棋手也会参加投票。",
        "连续答对3题、4题、5题，宝箱分别加成10%、20%、30%，并赠送澄弈积分。",
        "墨币不足时每天可以免费玩3次，答对得1两元宝。一场净输10两以上，赛季通行证返还其中的10%。");

    public static readonly Article FeeRules = new("服务费", "",
        "每次投票另收服务费：10两以内10墨币，100两以内100墨币，更多1000墨币。每次最多2000两，每题最多3000两。");

    public static long Fee(long tickets) => tickets == 0 ? 0 : Fees.First(tier => tier.threshold_ticket >= tickets).fee_money!.Value;

    /// <summary>The third right answer in a row reaches level 1.</summary>
    public static int BoxLevel(int streak) => Math.Clamp(streak - 2, 0, (int)TreasureBoxType.TreasureBoxTypeDiamond);

    public static string InTickets(long coins) => ((decimal)coins / CoinsATicket).ToString("0.##", CultureInfo.InvariantCulture);
}
