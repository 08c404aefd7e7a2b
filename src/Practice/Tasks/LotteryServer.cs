using System.Security.Cryptography;
using lottery_svr;
using static lottery_svr.ClientMsgID;

namespace Mochuan.Practice.Tasks;

/// <summary>The wheel that gems turn. Every draw feeds the treasury, and the big prize is a share of it.</summary>
sealed class LotteryServer(PracticeContext practice)
{
    const long FirstTreasury = 1_000_000, FedByADraw = 500;
    const int TooFewMedals = 1, ListLength = 50;
    const string Title = "宝石抽奖", HistoryPage = "/lottery/history", RulePage = "/lottery/rules";

    /// <summary>The wheel of the smallest gem.</summary>
    static readonly Slot[] Wheel =
    [
        new(Kind.Coins, 500, "goods-coin", Weight: 30),
        new(Kind.AiPoints, 10, "goods-ai-points", Weight: 15),
        new(Kind.Coins, 20_000, "goods-coins", Weight: 2, IsForMembers: true),
        new(Kind.Coins, 2000, "goods-coin", Weight: 12),
        new(Kind.AiPoints, 30, "goods-ai-points", Weight: 6),
        new(Kind.TreasuryPercent, 1, "goods-coins", Weight: 1),
        new(Kind.Coins, 1000, "goods-coin", Weight: 28),
        new(Kind.Coins, 5000, "goods-coins", Weight: 6),
    ];

    static Article Rules(UserLanguage language) => new(Title, "",
        "收获发财树、提升赛季等级可以得到宝石。每次抽奖用掉一颗，宝石越珍贵，奖品越多。",
        language.Translate("从左上角起顺时针，奖品的权重是{0}。带锁的奖品只有会员能抽中。", string.Join(" : ", Wheel.Select(slot => slot.Weight))));

    readonly MessageServer server = practice.Gateway.Server(Servers.SVR_TYPE_LOTTERY_SVR);

    /// <summary>What opens each user's history page, which a browser asks for without a login. The address ends with the service, too.</summary>
    readonly Dictionary<long, string> historyKeys = [];

    enum Kind { Coins, AiPoints, TreasuryPercent }

    sealed record Slot(Kind Kind, long Amount, string Picture, int Weight, bool IsForMembers = false);

    sealed record Draw(long Uid, Kind Kind, long Amount, DateTimeOffset Time);

    long Treasury => FirstTreasury + practice.Database.Number($"SELECT sum(treasury_change) FROM lottery_draws");

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("lottery",
            "CREATE TABLE lottery_draws (uid INTEGER, kind INTEGER, amount INTEGER, treasury_change INTEGER, day TEXT, time INTEGER)");
        var lottery = new LotteryServer(practice);
        lottery.server.On(MTID_GET_LOTTERY_SUMMARY, lottery.Summary);
        lottery.server.On(MTID_GET_LOTTERY_PAGE, lottery.Page);
        lottery.server.On<DoLotteryRequest, DoLotteryResponse>(MTID_DO_LOTTERY, lottery.Turn);
        lottery.server.On<GetLotteryRankListRequest, GetLotteryRankListResponse>(MTID_GET_LOTTERY_RANK_LIST, lottery.Ranking);
        practice.Web.AddHtml(RulePage, call => Rules(call.Language).Write(call.Language));
        practice.Web.AddHtml(HistoryPage, lottery.History);
    }

    int Count(long uid, Medal medal) => (int)practice.Wallet.Balance(uid, medal.Asset);

    bool IsLocked(long uid, Slot slot) => slot.IsForMembers && practice.Memberships.MemberType(uid) == MemberTier.None;

    List<Draw> Draws(FormattableString sql) =>
        practice.Database.Query(sql, row => new Draw(row.Long("uid"), (Kind)row.Int("kind"), row.Long("amount"), row.Time("time")));

    string Won(long reader, Kind kind, long amount) => kind == Kind.AiPoints ? practice.Translate(reader, "{0}澄弈积分", amount) : practice.Coins(reader, amount);

    string LatestBigPrize(long reader) =>
        Draws($"SELECT * FROM lottery_draws WHERE kind = {Kind.TreasuryPercent} ORDER BY time DESC LIMIT 1") is [var draw]
            ? practice.Translate(reader, "恭喜{0}抽中{1}", NameOf(reader, draw.Uid), Won(reader, draw.Kind, draw.Amount))
            : practice.Translate(reader, "收获发财树可以得到宝石");

    string? NameOf(long reader, long uid) => practice.Accounts[reader].Language.NameOf(practice.Accounts.ByUid(uid));

    GetLotterySummaryResponse Summary(Session from) =>
        new() { result = 0, jackpot = Treasury, total_medal_count = Medal.All.Sum(medal => Count(from.Uid, medal)) };

    GetLotteryPageResponse Page(Session from)
    {
        var uid = from.Uid;
        historyKeys.TryAdd(uid, RandomNumberGenerator.GetHexString(32));
        var page = new GetLotteryPageResponse
        {
            result = 0,
            jackpot = Treasury,
            recent_big_award = LatestBigPrize(uid),
            image_cdn_host = "ui://CommonRes/",
            medal_history_url = $"{practice.Web.Address}{HistoryPage}?uid={uid}&key={historyKeys[uid]}",
            rule_url = $"{practice.Web.Address}{RulePage}?language={practice.Accounts[uid].Language.Code}",
        };
        foreach (var medal in Medal.All)
        {
            var kind = new UserMedalAward
            {
                medal_info = new() { id = medal.Id, name = medal.Name, count = Count(uid, medal), medal_image_name = medal.Picture },
            };
            kind.award_list.AddRange(Wheel.Select((slot, place) => new AwardInfo
            {
                id = place,
                name = slot.Kind == Kind.TreasuryPercent
                    ? practice.Translate(uid, "宝库的{0}%", slot.Amount * medal.Worth)
                    : Won(uid, slot.Kind, slot.Amount * medal.Worth),
                award_image_name = slot.Picture,
                award_tip_image_name = slot.Kind == Kind.TreasuryPercent ? "treasury-closed" : slot.Picture,
                award_tip2_image_name = slot.Kind == Kind.TreasuryPercent ? "treasury-open" : null,
                is_award_locked = IsLocked(uid, slot),
                is_sfx = slot.IsForMembers || slot.Kind == Kind.TreasuryPercent,
                click_member_type = (int)MemberTier.Gold,
            }));
            page.medal_award_list.Add(kind);
        }
        return page;
    }

    DoLotteryResponse Turn(Session from, DoLotteryRequest request)
    {
        var uid = from.Uid;
        if (Array.Find(Medal.All, medal => medal.Id == request.medal_id) is not { } medal || !practice.Wallet.TryTake(uid, medal.Asset, 1, Title))
            return new() { result = TooFewMedals, result_desc = practice.Translate(uid, "当前宝石不足") };
        Slot[] lots = [.. Wheel.Where(slot => !IsLocked(uid, slot)).SelectMany(slot => Enumerable.Repeat(slot, slot.Weight))];
        var won = lots[practice.Chance.Next(lots.Length)];
        var isBig = won.Kind == Kind.TreasuryPercent;
        var amount = isBig ? Treasury * won.Amount * medal.Worth / 100 : won.Amount * medal.Worth;
        var change = FedByADraw * medal.Worth - (isBig ? amount : 0);
        practice.Wallet.Give(uid, won.Kind == Kind.AiPoints ? Asset.AiPoints : Asset.Coins, amount, Title);
        practice.Database.Run($"INSERT INTO lottery_draws VALUES ({uid}, {won.Kind}, {amount}, {change}, {practice.World.Today}, {practice.Now})");
        server.PushToAll(MTID_SC_LOTTO_JACKPOT_CHANGE, new LottoJackpotChangeResponse { jackpot = Treasury });
        if (isBig)
            foreach (var reader in practice.Gateway.Users)
                server.Push(reader, MTID_SC_LOTTO_JACKPOT_BIGPRIZE_BROADCAST, new LottoJackportBigPrizeBroadcast { recent_big_award = LatestBigPrize(reader) });
        return new()
        {
            result = 0,
            medal_info = new() { id = medal.Id, count = Count(uid, medal) },
            award_info = new() { id = Array.IndexOf(Wheel, won), display_name = Won(uid, won.Kind, amount) },
            is_big_award = isBig,
        };
    }

    GetLotteryRankListResponse Ranking(Session from, GetLotteryRankListRequest request)
    {
        var since = (LottoTopListCat?)request.toplist_cat switch
        {
            LottoTopListCat.LottoTopListThisWeek => practice.World.Today.FirstOfWeek(),
            LottoTopListCat.LottoTopListThisMonth => practice.World.Today.FirstOfMonth(),
            _ => DateOnly.MinValue,
        };
        var best = Draws($"SELECT * FROM lottery_draws WHERE kind != {Kind.AiPoints} AND day >= {since} ORDER BY amount DESC, time LIMIT {ListLength}");
        var reply = new GetLotteryRankListResponse { result = 0, toplist_cat = request.toplist_cat };
        reply.rank_list.AddRange(best.Select((draw, place) => new LotteryRankListItem
        {
            rank = place + 1,
            avatar_url = practice.AvatarOf(practice.Accounts[draw.Uid]),
            nickname = NameOf(from.Uid, draw.Uid),
            award_desc = Won(from.Uid, draw.Kind, draw.Amount),
        }));
        return reply;
    }

    string? History(WebCall call)
    {
        var uid = call.Number("uid");
        if (historyKeys.GetValueOrDefault(uid) != call.Text("key"))
            return null;
        string[] lines = [.. Draws($"SELECT * FROM lottery_draws WHERE uid = {uid} ORDER BY time DESC LIMIT {ListLength}")
            .Select(draw => $"{draw.Time:yyyy-MM-dd HH:mm}  {Won(uid, draw.Kind, draw.Amount)}")];
        return new Article("明细", "", lines.Length > 0 ? lines : ["暂无记录"]).Write(practice.Accounts[uid].Language);
    }
}
