using Mochuan.Practice.Tasks;
using proto.system_notice;
using static proto.system_notice.SYSTEM_NOTICE_MSG_ID;

namespace Mochuan.Practice.Guess;

/// <summary>What a live room hears of supporters: that one of the week's greatest has come, and who has earned an award.</summary>
sealed class SupporterNews(PracticeContext practice)
{
    const int Honoured = 3, LeastRivals = 2;

    /// <summary>The page of whoever enters opens a moment after the room's answer.</summary>
    const double SecondsToOpenThePage = 1;

    readonly MessageServer server = practice.Gateway.Server(Servers.SVR_TYPE_SYSTEM_NOTICE);

    /// <summary>The kinds of award, as clients know them.</summary>
    enum Award
    {
        Gem = 1,
        Item = 2,
    }

    public static void AddTo(PracticeContext practice, Bookmaker book)
    {
        var news = new SupporterNews(practice);
        practice.Broadcasts.Entered += (room, uid) => practice.After(SecondsToOpenThePage, () => news.Announce(room, uid));
        // House players come to a room in order to stake there.
        book.Staked += (pool, taken) =>
        {
            if (practice.Accounts[taken.Uid].IsHouse && pool.Stakes.Count(each => each.Uid == taken.Uid) == 1)
                news.Announce(pool.Game.Room, taken.Uid);
        };
        book.StageChanged += news.RewardStage;
        book.Paid += news.RewardWinner;
    }

    /// <summary>Those who have staked most coins since Monday, the greatest first.</summary>
    List<long> Greatest()
    {
        var monday = new DateTimeOffset(practice.World.Today.FirstOfWeek().ToDateTime(default));
        return practice.Database.Query($"""
            SELECT uid FROM ledger WHERE asset = {Asset.Coins.Name} AND reason = {Bookmaker.Reason} AND time >= {monday}
            GROUP BY uid ORDER BY sum(amount) LIMIT {Honoured}
            """, row => row.Long("uid"));
    }

    void Announce(Broadcast room, long uid)
    {
        if (Greatest().IndexOf(uid) is not (>= 0 and var place))
            return;
        var account = practice.Accounts[uid];
        foreach (var watcher in room.Watchers)
            server.Send(watcher.Session, ENTER_FLY_CUTTER_ROOM_SFX_NOTIFY, new EnterFlyCutterRoomSfxNotify
            {
                room_key = watcher.Key.TransferRoomKey(),
                support_rank_order = place + 1,
                user_info = new()
                {
                    uid = uid,
                    nickname = practice.Accounts[watcher.Session.Uid].Language.NameOf(account),
                    englishname = account.GlobalName,
                    country = account.Country,
                    grade = account.Grade,
                },
            });
    }

    /// <summary>Whoever has staked most in a stage gets a card, once a day.</summary>
    void RewardStage(SupportPool pool, int stage)
    {
        if (pool.IsOpen(stage) || Rivals(pool, stage) is not [var (greatest, _), _, ..] rivals || !practice.Counters.TryUse(greatest, "support.stages", 1))
            return;
        practice.Shop.Give(greatest, practice.Shop.Catalogue[DoubleCard.All[0].Id], 1, "支持奖励");
        Tell(pool, MTID_SC_SYS_AWARD_BET_STAGE_BROADCAST, Award.Item, greatest, rivals.Count);
    }

    /// <summary>The one who has won most on a game gets a gem, once a day.</summary>
    void RewardWinner(SupportPool pool, Payout payout)
    {
        var rivals = pool.Stakes.DistinctBy(taken => taken.Uid).Count();
        if (payout is not { Rank: 1, Gain: > 0 } || rivals < LeastRivals || !practice.Counters.TryUse(payout.Uid, "support.games", 1))
            return;
        practice.Wallet.Give(payout.Uid, Medal.CatsEye.Asset, 1, "支持奖励");
        Tell(pool, MTID_SC_SYS_AWARD_BROADCAST, Award.Gem, payout.Uid, rivals);
    }

    static List<(long Uid, long Worth)> Rivals(SupportPool pool, int stage) =>
        [.. new[] { StoneColor.SC_WHITE, StoneColor.SC_BLACK }.SelectMany(side => pool.Supporters(stage, side)).OrderByDescending(each => each.Worth)];

    void Tell(SupportPool pool, SYSTEM_NOTICE_MSG_ID id, Award kind, long uid, int rivals)
    {
        var account = practice.Accounts[uid];
        foreach (var watcher in pool.Game.Room.Watchers)
            server.Send(watcher.Session, id, new SysAwardBroadcast
            {
                award_info =
                {
                    new SysAwardInfo
                    {
                        award_cat = (int)kind,
                        award_qty = 1,
                        rivals = rivals,
                        room_key = watcher.Key.TransferRoomKey(),
                        award_user = new()
                        {
                            uid = uid,
                            nickname = practice.Accounts[watcher.Session.Uid].Language.NameOf(account),
                            globalname = account.GlobalName,
                            country = account.Country,
                            grade = account.Grade,
                        },
                    },
                },
            });
    }
}
