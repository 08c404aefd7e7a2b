/*
 * Lets watchers spend coins on gifts for a player of the game shown in a live room, and keeps the
 * scores. AddTo defines the table and registers the handlers; those that concern one game turn the
 * room key into a GiftedGame with Find. Present alone stores gifts: it checks the request, takes
 * the coins, counts and stores the gift, tells the watchers and hands out lucky boxes. Rankings
 * and sums are worked out from the stored rows at each request, while the daily limits rest on
 * practice.Counters.
 */
using proto.champion;
using static proto.champion.ChampionMsgID;

namespace Mochuan.Practice.Live;

/// <summary>Gifts that watchers buy for a player, and each game's ranking of givers. The coins are spent: the player gets only the score.</summary>
sealed class GiftServer(PracticeContext practice)
{
    const int Refused = 1, TopGivers = 20, MostPerPage = 200;

    /// <summary>
    /// The numbers come from the constants that LuckyBoxServer offers, and CoinsForABox is also
    /// what Present divides by, so the page follows a change of them.
    /// </summary>
    static Article Rules(UserLanguage language) => new("声援规则", "",
        "在对局进行中，选择一位棋手，用墨币兑换礼物为其声援。每1墨币计1点声援值，计入声援榜。",
        language.Translate(
            "每声援{0}墨币得一个福袋。每开一个福袋，奖池增加{1}墨币；每{2}分钟开奖一次，先抽出天选大奖，其余按所开福袋的数量分给大家。",
            Guess.LuckyBoxServer.CoinsForABox, Guess.LuckyBoxServer.PoolOfABox, Guess.LuckyBoxServer.SecondsARound / 60));

    readonly MessageServer server = practice.Gateway.Server(Servers.CHAMPION_SVR);

    public static void AddTo(PracticeContext practice)
    {
        // A row keeps the score it earned when given, so a later change of a gift's price leaves
        // old rankings as they were.
        practice.Database.Define(
            "gifts",
            "CREATE TABLE gifts (id INTEGER PRIMARY KEY, game TEXT, giver INTEGER, receiver INTEGER, gift INTEGER, count INTEGER, score INTEGER, time INTEGER)",
            "CREATE INDEX gifts_by_game ON gifts (game)");
        var gifts = new GiftServer(practice);
        gifts.server.On(GET_GIFT_CONFIG, _ => new GetGiftConfigResponse { result = 0, gift_open = true });
        gifts.server.On(GET_GIFT_LIST, gifts.List);
        gifts.server.On<BuyAndPresentRequest, BuyAndPresentResponse>(BUY_AND_PRESENT, gifts.Present);
        gifts.server.On<GetPresentHistoryRequest, GetPresentHistoryResponse>(GET_PRESENT_HISTORY, gifts.History);
        gifts.server.On<GetGameTopListRequest, GetGameTopListResponse>(GET_GAME_TOP_LIST, gifts.TopList);
        gifts.server.On<GetGamePresentSumRequest, GetGamePresentSumResponse>(GET_GAME_PRESENT_SUM, gifts.Sums);
        practice.Web.AddHtml("/mochuanAppWeb/supportRule", call => Rules(call.Language).Write(call.Language));
    }

    public static bool HasGiven(PracticeContext practice, long uid) => practice.Database.Number($"SELECT count(*) FROM gifts WHERE giver = {uid}") > 0;

    /// <summary>Over all games, the highest score first.</summary>
    public static List<(Account Account, long Score)> Givers(PracticeContext practice) => practice.Database.Query(
        $"SELECT giver, sum(score) AS total FROM gifts GROUP BY giver ORDER BY total DESC",
        row => (practice.Accounts[row.Long("giver")], row.Long("total")));

    GetGiftListResponse List(Session from)
    {
        var list = new GetGiftListResponse { result = 0, bought = HasGiven(practice, from.Uid) };
        list.gift_list.AddRange(GiftKind.All.Select(kind => Describe(kind, from.Uid)));
        return list;
    }

    BuyAndPresentResponse Present(Session from, BuyAndPresentRequest request)
    {
        // Gifts are taken only while the game has no outcome. Looking at rankings and sums has no
        // such condition and works after the end too.
        if (Find(request.room_key) is not { Summary.Outcome: null } game || !game.Players.Contains(request.target_uid ?? 0))
            return Refuse("对局已结束，无法声援");
        // An unknown gift, a count of zero or less and a used-up limit share one refusal. Checking
        // the limit before the price is multiplied also bounds the product: at most 999 × 100 =
        // 99900 coins.
        if (Array.Find(GiftKind.All, kind => (int)kind.Id == request.gift_id) is not { } gift
            || request.count is not (> 0 and var count) || count > LeftToday(gift, from.Uid))
            return Refuse("已超过今日可赠送的数量");
        // Taking the coins is the last check, because it is the first step that changes anything:
        // a refusal further up costs the giver nothing.
        if (!practice.Wallet.TryTake(from.Uid, Asset.Coins, count * gift.Price, "声援"))
            return Refuse("墨币余额不足");

        var receiver = request.target_uid!.Value;
        practice.Counters.Add(from.Uid, Counter(gift), count);
        practice.Database.Run(
            $"INSERT INTO gifts VALUES (NULL, {game.Name}, {from.Uid}, {receiver}, {gift.Id}, {count}, {count * gift.Price}, {practice.Now})");
        // Must follow the insert, since Announce adds up the stored rows and the new gift has to
        // be among them.
        Announce(game, from.Uid, receiver, gift, count);
        // Whole boxes only: coins worth two and a half boxes give two, and the rest is not carried
        // over to the next gift.
        var boxes = count * gift.Price / Guess.LuckyBoxServer.CoinsForABox;
        practice.Wallet.Give(from.Uid, Guess.LuckyBoxServer.Box, boxes, "声援");
        return new() { result = 0, gift_id = request.gift_id, count = count, lucky_box_count = boxes };

        BuyAndPresentResponse Refuse(string why) => new() { result = Refused, err_desc = practice.Translate(from.Uid, why) };
    }

    void Announce(GiftedGame game, long giver, long receiver, GiftKind gift, int count)
    {
        // This is the receiver's total in this game with the new gift included, not the score of
        // the gift alone.
        var score = new GameUserScore { uid = receiver, score = Given(game).Where(row => row.Receiver == receiver).Sum(row => row.Score) };
        foreach (var watcher in game.Room.Watchers)
        {
            // Each watcher is answered with the key he entered by, which may differ from the
            // room's own, as a room can go by more than one.
            var key = watcher.Key.TransferRoomKey();
            server.Send(watcher.Session, PRESENT_NOTIFY, Notice(watcher.Session.Uid, key));
            server.Send(watcher.Session, GAME_USER_SCORE_CHANGE_NOTIFY, new GameUserScoreChangeNotify { room_key = key, game_user_score = score });
        }
        // The price of a single piece decides, not the sum: one gift of 2000 is announced to all
        // users, five of 500 are not.
        if (gift.Price >= GiftKind.AnnouncedFrom)
            foreach (var uid in practice.Gateway.Users)
                server.Push(uid, BROADCAST_PRESENT_NOTIFY, Notice(uid, game.Room.Key.TransferRoomKey()));

        // Built anew for each reader, because the gift's name is in the reader's language and the
        // number left today is the reader's own.
        PresentNotify Notice(long reader, Common.RoomKey key) =>
            new() { sender_info = Person(giver), receiver_info = Person(receiver), gift = Describe(gift, reader), present_count = count, room_key = key };
    }

    GetPresentHistoryResponse History(Session from, GetPresentHistoryRequest request)
    {
        // Pages count from 1, and a missing or zero size becomes 1. Page 3 of 20 rows skips 40;
        // the 1L makes that product a long, so a huge page number does not overflow.
        var (page, size) = (Math.Max(1, request.page ?? 1), Math.Clamp(request.count_per_page ?? 0, 1, MostPerPage));
        var language = practice.Accounts[from.Uid].Language;
        var history = new GetPresentHistoryResponse { result = 0, page = page, count_per_page = size };
        // The newest come first, over all games. First throws when no kind has the stored id, so a
        // kind that was ever given must stay in GiftKind.All.
        history.history_list.AddRange(practice.Database.Query(
            $"SELECT * FROM gifts WHERE giver = {from.Uid} ORDER BY id DESC LIMIT {size} OFFSET {(page - 1L) * size}",
            row => new PresentHistory
            {
                timestamp = row.Time("time").ToUnixTimeSeconds(),
                event_desc = language.Translate("声援“{0}”", language.NameOf(practice.Accounts[row.Long("receiver")])),
                item_desc = $"{language.Translate(GiftKind.All.First(kind => (int)kind.Id == row.Int("gift")).Name)} ×{row.Int("count")}",
            }));
        return history;
    }

    GetGameTopListResponse TopList(Session from, GetGameTopListRequest request)
    {
        if (Find(request.room_key) is not { } game)
            return new() { result = Refused };
        var given = Given(game);
        // The rank is the place after sorting, so givers with equal scores still get different
        // ranks.
        var givers = given.AggregateBy(row => row.Giver, 0, (score, row) => score + row.Score).OrderByDescending(giver => giver.Value)
            .Select((giver, index) => Giver(giver.Key, giver.Value, index + 1)).ToList();
        // Looked up before the list is cut to the top 20, so that somebody in place 35 still
        // learns his rank and score. It is null for a user who gave nothing in this game.
        var list = new GetGameTopListResponse { result = 0, room_key = request.room_key, user_present_self = givers.Find(giver => giver.uid == from.Uid) };
        list.user_present_list.AddRange(givers.Take(TopGivers));
        list.game_user_score.AddRange(game.Players.Select(player =>
            new GameUserScore { uid = player, score = given.Where(row => row.Receiver == player).Sum(row => row.Score) }));
        return list;
    }

    GetGamePresentSumResponse Sums(Session from, GetGamePresentSumRequest request)
    {
        if (Find(request.room_key) is not { } game)
            return new() { result = Refused };
        var given = Given(game);
        var sums = new GetGamePresentSumResponse { result = 0, room_key = request.room_key };
        foreach (var player in game.Players)
        {
            // A giver counts once as a supporter, however many gifts he gave this player.
            var received = given.FindAll(row => row.Receiver == player);
            var detail = new GameUserPresentDetail { uid = player, supporter_count = received.DistinctBy(row => row.Giver).Count() };
            // The gift ids are taken from the whole game, so both players get the same list in the
            // same order, with 0 for a gift that only the other one received.
            detail.gift_count.AddRange(given.Select(row => row.Gift).Distinct().Order().Select(gift =>
                new GiftCount { gift_id = gift, gift_count = received.Where(row => row.Gift == gift).Sum(row => row.Count) }));
            sums.game_user_present_detail.Add(detail);
        }
        return sums;
    }

    /// <summary>
    /// The summary is taken once for each request, so the outcome, the players and the game's name
    /// all belong to the same moment.
    /// </summary>
    GiftedGame? Find(Common.RoomKey? key) => practice.Broadcasts.Find(key) is { } room ? new(room, room.Summarize()) : null;

    List<(long Giver, long Receiver, int Gift, int Count, int Score)> Given(GiftedGame game) => practice.Database.Query(
        $"SELECT * FROM gifts WHERE game = {game.Name}", row => (row.Long("giver"), row.Long("receiver"), row.Int("gift"), row.Int("count"), row.Int("score")));

    /// <summary>
    /// The key holds the number of the gift, not its name, so renaming a kind keeps today's count.
    /// Present adds to it and LeftToday reads it, so both must build it here.
    /// </summary>
    static string Counter(GiftKind kind) => $"gifts.{kind.Id:D}";

    int LeftToday(GiftKind kind, long uid)
    {
        // The member gift allows 10 a day to members and 1 to others.
        var limit = kind.IsForMembers && practice.Memberships.MemberType(uid) == default ? GiftKind.TriesWithoutMembership : kind.PerDay;
        // The limit can fall below what was already given: after 4 gifts, a membership that ends
        // leaves 1 - 4 = -3, which becomes 0.
        return Math.Max(0, limit - practice.Counters.Today(uid, Counter(kind)));
    }

    Gift Describe(GiftKind kind, long reader) => new()
    {
        id = (int)kind.Id,
        name = practice.Translate(reader, kind.Name),
        mochuan_money = kind.Price,
        max_present_per_day = kind.PerDay,
        remain_present_day = LeftToday(kind, reader),
        vip_only = kind.IsForMembers ? 1 : 0,
    };

    UserInfo Person(long uid)
    {
        var account = practice.Accounts[uid];
        return new()
        {
            uid = uid,
            nickname = account.Nickname,
            globalname = account.GlobalName,
            country = account.Country,
            grade = account.Grade,
            member_level = (int)practice.Memberships.MemberType(uid),
        };
    }

    UserPresentInfo Giver(long uid, int score, int rank) => new()
    {
        uid = uid,
        nickname = practice.Accounts[uid].Nickname,
        avatar_url = practice.AvatarOf(practice.Accounts[uid]),
        member_level = (int)practice.Memberships.MemberType(uid),
        score = score,
        rank = rank,
    };

    /// <summary>The game that a room shows now. A stored game is shown in many rooms, each with gifts of its own.</summary>
    sealed record GiftedGame(Broadcast Room, RoomSummary Summary)
    {
        /// <summary>
        /// Both parts are needed: one live room can go through several games, and one stored game
        /// can be shown in several rooms. Rows are found by this text, so changing its form would
        /// cut off the gifts already stored.
        /// </summary>
        public string Name => $"{Room.Key.InText()}_{Summary.GameId}";

        /// <summary>
        /// White comes first, and the scores and sums sent to clients keep this order.
        /// </summary>
        public long[] Players => [Summary.Rule.white_uid ?? 0, Summary.Rule.black_uid ?? 0];
    }
}
