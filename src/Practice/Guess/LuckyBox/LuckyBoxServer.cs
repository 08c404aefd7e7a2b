using lucky_box_svr;
using static ConstCfg.ErrorCode;
using static lucky_box_svr.LuckyBoxSvrClientMsgID;
using static lucky_box_svr.LuckyBoxSvrMgrClientMsgID;

namespace Mochuan.Practice.Guess;

/// <summary>Lucky boxes, which gifts earn. Each one that is opened adds to the round's pool, and the draw hands the whole pool back.</summary>
public sealed class LuckyBoxServer(PracticeContext practice)
{
    /// <summary>A gift earns a box for each so many coins of its price.</summary>
    public const int CoinsForABox = 100;

    public const int SecondsARound = 600, CountdownSeconds = 30, PoolOfABox = 50, MostInARound = 200;

    const int UsersForAWinner = 3;

    public static readonly Asset Box = new("lucky box");

    /// <summary>The percent of the pool that each big award takes. The rest is shared by boxes.</summary>
    static readonly int[] BigShares = [40, 20, 10, 5, 5];

    readonly MessageServer server = practice.Gateway.Server(Servers.SVR_TYPE_LUCKY_BOX_SVR_MGR);

    /// <summary>They leave with their connection.</summary>
    readonly HashSet<long> subscribers = [];

    /// <summary>The round that runs, and the last one whose draw was announced. A round's id counts the rounds since 1970.</summary>
    long round, prompted;

    /// <summary>Of the last draw, whose coins are paid: a new service has nothing to tell of it.</summary>
    List<LuckyBoxBigAward> lastWinners = [];
    Dictionary<long, UserLuckyBoxAward> lastAwards = [];

    long Seconds => practice.Now.ToUnixTimeSeconds();

    long DrawTime => (round + 1) * SecondsARound;

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("lucky boxes", "CREATE TABLE lucky_boxes (uid INTEGER PRIMARY KEY, round INTEGER, opened INTEGER)");
        var boxes = new LuckyBoxServer(practice);
        // A round that the service has left unfinished is drawn at the first step.
        boxes.round = practice.Database.Number($"SELECT round FROM lucky_boxes") is > 0 and var open ? open : boxes.Seconds / SecondsARound;
        boxes.server.On<LuckyBoxSvrMgrClientMsg, LuckyBoxSvrMgrClientMsg>(MIT_LUCKY_BOX_SVR_MGR_CLIENT_MSG, boxes.Receive);
        practice.Gateway.Left += session => boxes.subscribers.Remove(session.Uid);
        practice.Every(1, boxes.Step);
    }

    LuckyBoxSvrMgrClientMsg? Receive(Session from, LuckyBoxSvrMgrClientMsg envelope)
    {
        var (uid, id) = (from.Uid, (LuckyBoxSvrClientMsgID)(envelope.msg_id ?? 0));
        switch (id)
        {
            case FETCH_LUCKY_BOX_INFO:
                return Envelope(id, Info(uid));
            case SUBSCRIBE_LUCKY_BOX_INFO_CHANGE:
                subscribers.Add(uid);
                return Envelope(id, new SubscribeLuckyBoxInfoChangeResponse { result = 0, lucky_box_info = Info(uid) });
            case UNSUBSCRIBE_LUCKY_BOX_INFO_CHANGE:
                subscribers.Remove(uid);
                return Envelope(id, new UnsubscribeLuckyBoxInfoChangeResponse { result = 0 });
            case USE_LUCKY_BOX when NetMessage.DecodeProto<UseLuckyBoxRequest>(envelope.data ?? []) is { } request:
                return Envelope(id, Use(uid, request));
            case FETCH_LUCKY_BOX_AWARD:
                var awards = new FetchLuckyBoxAwardResponse { result = 0, my_award = lastAwards.GetValueOrDefault(uid) };
                awards.big_award_list.AddRange(lastWinners);
                return Envelope(id, awards);
            default:
                return null;
        }
    }

    UseLuckyBoxResponse Use(long uid, UseLuckyBoxRequest request)
    {
        if (request.lucky_box_round_key?.round_id != round)
            return Refuse(NEC_LUCKY_BOX_ROUND_HAS_END, "本轮福袋已开奖");
        if (request.use_box_num is not (> 0 and var count))
            return Refuse(NEC_USED_BOX_NUM_BELOW_MIN, "福袋数量不足");
        if (count > MostInARound - Own(uid, Ranking()).used_box_num)
            return Refuse(NEC_USED_BOX_NUM_ABOVE_MAX, "已超过本轮可开的福袋数量");
        if (!practice.Wallet.TryTake(uid, Box, count, "开福袋"))
            return Refuse(NEC_BOX_NUM_NOT_ENOUGH, "福袋数量不足");

        practice.Database.Run($"INSERT INTO lucky_boxes VALUES ({uid}, {round}, {count}) ON CONFLICT DO UPDATE SET opened = opened + excluded.opened");
        var ranking = Ranking();
        var change = new LuckyBoxInfoChangeNotify { total_money = Pool(ranking), user_lucky_box_list = { ranking.First(user => user.uid == uid) } };
        foreach (var subscriber in subscribers)
        {
            var own = Own(subscriber, ranking);
            Push(subscriber, LUCKY_BOX_INFO_CHANGE_NOTIFY, change);
            Push(subscriber, USED_BOX_NUM_ORDER_CHANGE_NOTIFY,
                new UsedBoxNumOrderChangeNotify { uid = subscriber, used_box_num = own.used_box_num, used_box_num_order = own.used_box_num_order });
        }
        return new() { result = 0, my_lucky_box = Own(uid, ranking) };

        UseLuckyBoxResponse Refuse(ConstCfg.ErrorCode code, string why) => new() { result = (int)code, result_desc = practice.Translate(uid, why) };
    }

    void Step()
    {
        if (Seconds >= DrawTime)
            BeginNextRound();
        else if (DrawTime - Seconds <= CountdownSeconds && prompted != round)
        {
            prompted = round;
            foreach (var user in Ranking())
                Push(user.uid!.Value, LUCKY_BOX_AWARD_PROMPT_NOTIFY, new LuckyBoxAwardPromptNotify
                {
                    lucky_box_round_key = new() { round_id = round },
                    round_time_s = DrawTime,
                    countdown_time_s = DrawTime - Seconds,
                });
        }
    }

    /// <summary>Everybody hears of the new round: a gift's boxes are opened in the last one that the client knows.</summary>
    void BeginNextRound()
    {
        var before = (round, lastWinners, lastAwards);
        practice.Database.IfUndone(() => (round, lastWinners, lastAwards) = before);
        if (Ranking() is [_, ..] ranking)
            Draw(ranking);
        practice.Database.Run($"DELETE FROM lucky_boxes");
        round = Seconds / SecondsARound;
        PushToAll(LUCKY_BOX_ROUND_START_NOTIFY, new LuckyBoxRoundStartNotify { lucky_box_round_info = RoundInfo() });
    }

    void Draw(List<LuckyBoxRankItem> ranking)
    {
        var (pool, winners) = (Pool(ranking), Math.Min(BigShares.Length, (ranking.Count + UsersForAWinner - 1) / UsersForAWinner));
        LuckyBoxRankItem[] lots = [.. ranking.SelectMany(user => Enumerable.Repeat(user, (int)user.box_num!))];
        practice.Chance.Shuffle(lots);
        lastWinners =
        [
            .. lots.Distinct().Take(winners).Zip(BigShares, (user, share) =>
                new LuckyBoxBigAward { uid = user.uid, nickname = user.nickname, englishname = user.englishname, award_money = pool * share / 100 }),
        ];
        var rest = pool - lastWinners.Sum(winner => winner.award_money!.Value);
        var shares = ranking.ToDictionary(user => user.uid!.Value, user => rest * user.box_num!.Value / lots.Length);
        // What the division leaves over goes to the leader.
        shares[ranking[0].uid!.Value] += rest - shares.Values.Sum();
        lastAwards = shares.ToDictionary(share => share.Key, share => Pay(share.Key, share.Value));
        foreach (var (uid, award) in lastAwards)
        {
            var notice = new LuckyBoxAwardNotify { my_award = award };
            notice.big_award_list.AddRange(lastWinners);
            Push(uid, LUCKY_BOX_AWARD_NOTIFY, notice);
        }
        var news = new LuckyBoxBigAwardNotify();
        news.big_award_list.AddRange(lastWinners);
        PushToAll(LUCKY_BOX_BIG_AWARD_NOTIFY, news);
    }

    UserLuckyBoxAward Pay(long uid, long share)
    {
        var big = lastWinners.Find(winner => winner.uid == uid)?.award_money ?? 0;
        var award = new UserLuckyBoxAward { uid = uid, is_big_award = big > 0 };
        foreach (var (name, coins) in new[] { ("天选大奖", big), ("福袋", share) }.Where(prize => prize.Item2 > 0))
        {
            practice.Wallet.Give(uid, Asset.Coins, coins, name);
            award.award_list.Add(new() { award_desc = practice.Translate(uid, "{0}：{1}", practice.Translate(uid, name), practice.Coins(uid, coins)) });
        }
        return award;
    }

    static long Pool(List<LuckyBoxRankItem> ranking) => ranking.Sum(user => user.box_num!.Value) * PoolOfABox;

    List<LuckyBoxRankItem> Ranking() => practice.Database.Query($"SELECT * FROM lucky_boxes ORDER BY opened DESC, uid", row =>
    {
        var account = practice.Accounts[row.Long("uid")];
        return new LuckyBoxRankItem { uid = account.Uid, box_num = row.Long("opened"), nickname = account.Nickname, englishname = account.GlobalName };
    });

    PlayerUsedLuckyBox Own(long uid, List<LuckyBoxRankItem> ranking)
    {
        var place = ranking.FindIndex(user => user.uid == uid);
        return new()
        {
            uid = uid,
            round_id = round,
            used_box_num = place < 0 ? 0 : ranking[place].box_num,
            used_box_num_order = place + 1,
            left_box_num = practice.Wallet.Balance(uid, Box),
        };
    }

    FetchLuckyBoxInfoResponse Info(long uid) => new() { result = 0, lucky_box_round_info = RoundInfo(), my_lucky_box = Own(uid, Ranking()) };

    LuckyBoxRoundInfo RoundInfo()
    {
        var ranking = Ranking();
        var info = new LuckyBoxRoundInfo
        {
            round_id = round,
            round_time_s = DrawTime,
            countdown_time_s = CountdownSeconds,
            total_money = Pool(ranking),
            max_big_award_percent = BigShares[0],
            max_used_box_num = MostInARound,
            total_player_num = ranking.Count,
        };
        info.lucky_box_rank_list.AddRange(ranking);
        return info;
    }

    void PushToAll<T>(LuckyBoxSvrClientMsgID id, T message) where T : class, IExtensible =>
        server.PushToAll(MIT_LUCKY_BOX_SVR_MGR_CLIENT_MSG, Envelope(id, message));

    void Push<T>(long uid, LuckyBoxSvrClientMsgID id, T message) where T : class, IExtensible =>
        server.Push(uid, MIT_LUCKY_BOX_SVR_MGR_CLIENT_MSG, Envelope(id, message));

    static LuckyBoxSvrMgrClientMsg Envelope<T>(LuckyBoxSvrClientMsgID id, T message) where T : class, IExtensible =>
        new() { msg_id = (int)id, data = NetMessage.EncodeProto(message), result = 0 };
}
