using proto;
using static LegacyQivwq.MsgTypeID;
using PlayerInfo = proto.PlayerInfo;

namespace Mochuan.Practice.Guess;

/// <summary>Support in games without knives, over the transit link, where a room is known by its number alone.</summary>
sealed class TransitSupportServer(PracticeContext practice, Bookmaker book)
{
    const int ComputerClient = 1, FeeParameter = 43, FirstListed = 5, MostListed = 100;

    readonly MessageServer link = practice.TransitLink.Messages;

    public static void AddTo(PracticeContext practice, Bookmaker book)
    {
        var server = new TransitSupportServer(practice, book);
        var link = server.link;
        link.On<GetBetFeeConfigRequest, ClientConfigParaNotification>(MIID_CS_MOBILE_BET_FEE_CONFIG, MTID_SC_CLIENT_CONFIG_PARA_NOTIFICATION, (_, _) => Fees());
        link.On<MobileBetRequest, BetResponse>(MTID_CS_MOBILE_BET, MTID_SC_MOBILE_BET, server.Stake);
        link.On<GetBetInfoRequest, BetSummary2Response>(MTID_CS_BET_SUMMARY2, MTID_SC_BET_SUMMARY2, server.Summary);
        link.On<GetBetStageDetailInfoRequest, RoomBetStageDetailResponse>(MTID_CS_BET_STAGEDETAIL, MTID_SC_BET_STAGEDETAIL, server.Supporters);
        link.On<GetBetInfoRequest, BetRatioResponse>(MTID_CS_BET_RATIO, MTID_SC_BET_RATIO, server.Ratio);
        link.On<MyRoomBetInfoRequest, MyRoomBetInfoResponse>(MTID_CS_MY_ROOM_BET_INFO, MTID_SC_MY_ROOM_BET_INFO, (from, _) => server.Underway(from.Uid));
        practice.Web.AddFile("/newqipu/getPlayerInfo", "text/plain; charset=utf-8", call =>
        {
            var (white, black) = (call.Number("white_id"), call.Number("black_id"));
            return Encoding.UTF8.GetBytes($"whiteinfo={server.Record(white, black)}&blackinfo={server.Record(black, white)}");
        });
        book.Paid += server.TellPayout;
    }

    static ClientConfigParaNotification Fees()
    {
        var tiers = SupportTerms.Fees.Tiers;
        var fees = new ClientConfigPara { para_type = FeeParameter };
        fees.para_betfee_array.AddRange(tiers.Select((tier, place) => new BetFeeRangePara
        {
            min_value = place == 0 ? 0 : tiers[place - 1].UpTo,
            max_value = tier.UpTo,
            room_normal_fee = tier.Fee,
            room_23_fee = tier.Fee,
        }));
        return new() { error_code = 0, configpara_array = { fees } };
    }

    /// <summary>After a lost link the sender may not have entered the room again that he watches.</summary>
    SupportPool? PoolOf(Session from, int roomNo)
    {
        var rooms = practice.Broadcasts;
        var room = rooms.WatchedBy(from.Uid) ?? rooms.Games.Concat<Broadcast>(rooms.House).Append(rooms.Arena).FirstOrDefault(IsMeant);
        return room is { Supportable: { Match.IsFlyCutter: false } game } && IsMeant(room) ? book.PoolOf(game) : null;

        bool IsMeant(Broadcast room) => room.Key.room_id == roomNo;
    }

    BetResponse Stake(Session from, MobileBetRequest request)
    {
        var refusal = PoolOf(from, request.room_no) is not { } pool ? StakeRefusal.NoSuchGame
            // The players may have gone on with another game in the same room.
            : pool.Game.Room is GameBroadcast played && played.Room.GameNumber != request.game_no ? StakeRefusal.GameOver
            : book.Take(pool, from.Uid, request.stage ?? 0, request.bet_uid, request.amount, request.item_id, request.item_count);
        return new() { error_code = (int?)refusal?.OfTransit ?? 0, uid = from.Uid, room_no = request.room_no };
    }

    BetSummary2Response Summary(Session from, GetBetInfoRequest request)
    {
        if (PoolOf(from, request.room_no) is not { } pool)
            return new() { error_code = (int)StakeRefusal.NoSuchGame.OfTransit };
        var stage = request.stage ?? 0;
        var summary = new RoomBetSummary
        {
            stage = stage,
            blackcount = pool.Supporters(stage, StoneColor.SC_BLACK).Count,
            whitecount = pool.Supporters(stage, StoneColor.SC_WHITE).Count,
            black_total = pool.Coins(stage, StoneColor.SC_BLACK),
            white_total = pool.Coins(stage, StoneColor.SC_WHITE),
            black_odd = pool.Odds(stage, StoneColor.SC_BLACK),
            white_odd = pool.Odds(stage, StoneColor.SC_WHITE),
        };
        summary.blackFans.AddRange(Fans(StoneColor.SC_BLACK).Take(FirstListed));
        summary.whiteFans.AddRange(Fans(StoneColor.SC_WHITE).Take(FirstListed));
        var own = pool.Of(from.Uid, stage);
        return new()
        {
            error_code = 0,
            bet_summary = { summary },
            amount = own.Sum(taken => taken.Stake.Worth),
            expecting_amount = own.Sum(pool.Return),
            remainder_times = book.SupportsLeft(pool, from.Uid, stage),
            bet_black = own is [{ Side: StoneColor.SC_BLACK }, ..],
        };

        IEnumerable<FansInfo> Fans(StoneColor side) => FansOf(pool, stage, side, from.Uid);
    }

    RoomBetStageDetailResponse Supporters(Session from, GetBetStageDetailInfoRequest request)
    {
        if (PoolOf(from, request.room_no) is not { } pool)
            return new() { error_code = (int)StakeRefusal.NoSuchGame.OfTransit };
        var reply = new RoomBetStageDetailResponse { error_code = 0, stage = request.stage };
        reply.blackFans.AddRange(Fans(StoneColor.SC_BLACK));
        reply.whiteFans.AddRange(Fans(StoneColor.SC_WHITE));
        return reply;

        IEnumerable<FansInfo> Fans(StoneColor side) =>
            FansOf(pool, request.stage, side, from.Uid).Skip(request.start_pos).Take(Math.Min(request.request_count, MostListed));
    }

    BetRatioResponse Ratio(Session from, GetBetInfoRequest request)
    {
        var stage = request.stage ?? 0;
        return PoolOf(from, request.room_no) is not { } pool ? new() { error_code = (int)StakeRefusal.NoSuchGame.OfTransit } : new()
        {
            error_code = 0,
            stage = stage,
            black_total = pool.Coins(stage, StoneColor.SC_BLACK),
            white_total = pool.Coins(stage, StoneColor.SC_WHITE),
            support_side = pool.Of(from.Uid, stage) is [var first, ..] ? (int)first.Side : 0,
        };
    }

    MyRoomBetInfoResponse Underway(long uid)
    {
        var reply = new MyRoomBetInfoResponse { error_code = 0, uid = uid };
        reply.bet_info.AddRange(book.OpenStakes(uid, inFlyCutterGames: false).Select(open => new MyRoomBetInfo
        {
            room_no = open.Pool.Game.Room.Key.room_id,
            server_id = open.Pool.Game.Room.Key.server_id,
            black_name = Name(open.Pool.Player(StoneColor.SC_BLACK), uid),
            white_name = Name(open.Pool.Player(StoneColor.SC_WHITE), uid),
            stage = open.Taken.Stage,
            result = (int)ResultType.GameNotOver,
            bet_black = open.Taken.Side == StoneColor.SC_BLACK,
            bet_amount = open.Taken.Stake.Worth,
            client_type = ComputerClient,
            bet_time = open.Taken.Time.ToUnixTimeSeconds(),
        }));
        return reply;
    }

    IEnumerable<FansInfo> FansOf(SupportPool pool, int stage, StoneColor side, long reader) => pool.Supporters(stage, side)
        .Select(each => new FansInfo { uid = each.Uid, nickname = Name(each.Uid, reader), betMoney = each.Worth, client_type = ComputerClient });

    /// <summary>These messages have room for one name only.</summary>
    string Name(long uid, long reader) => practice.Accounts[reader].Language.NameOf(practice.Accounts[uid]) ?? "";

    string Record(long uid, long other)
    {
        var account = practice.Accounts.ByUid(uid);
        var recent = LatestResults.Of(practice, uid).Select(hasWon => hasWon ? '+' : '-');
        var wins = practice.PlayedGames.Between(uid, other).Count(game => game.WinnerUid == uid);
        return $"{uid}^{account?.Won ?? 0}*{account?.Lost ?? 0}^{string.Concat(recent)}*x^{wins}";
    }

    void TellPayout(SupportPool pool, Payout payout)
    {
        if (pool.IsFlyCutter || payout.Won == 0)
            return;
        link.Push(payout.Uid, MTID_SC_BET_RESULT, new MyBetResultResponse
        {
            error_code = 0,
            uid = payout.Uid,
            room_no = pool.Game.Room.Key.room_id,
            server_id = pool.Game.Room.Key.server_id,
            result = (int)pool.Winner,
            my_total_bet = payout.Staked,
            my_win_amount = payout.Won,
            my_site = payout.Rank,
            black_info = Player(StoneColor.SC_BLACK),
            white_info = Player(StoneColor.SC_WHITE),
        });

        PlayerInfo Player(StoneColor side)
        {
            var account = practice.Accounts[pool.Player(side)];
            return new() { username = account.GlobalName, nickname = account.Nickname, grade = account.Grade, country = account.Country };
        }
    }
}
