using Mochuan.Practice.HomePage;
using Mochuan.Practice.People;

namespace Mochuan.Practice.Accounts;

/// <summary>Who a player is.</summary>
sealed class ProfilePages(PracticeContext practice)
{
    const int NoSuchUser = 111217;

    public static void AddTo(PracticeContext practice)
    {
        var (web, pages) = (practice.Web, new ProfilePages(practice));
        web.Add("/cgi/QueryUserInfoPanel", pages.Profile);
        web.AddHtml("/mochuanAppWeb/support", pages.Ranking);
        web.AddHtml("/static/h5/index.htm", call =>
            new Article("举报", "", "练习服务只在本机运行，没有人受理举报。不想再收到某人的消息，可以屏蔽此人。").Write(call.Language));
    }

    static JsonArray Rooms(Presence presence) => presence.Room is not { } room ? [] : new(new JsonObject
    {
        ["room_key"] = new JsonObject
        {
            ["svr_type"] = room.svr_type,
            ["svr_id"] = room.svr_id,
            ["room_id"] = room.room_id,
            ["create_time"] = room.create_time,
        },
    });

    /// <summary>The lists on which the user has a place.</summary>
    JsonArray Rankings(Account account)
    {
        (string Name, int Place)[] places =
        [
            ("人气榜", HomePages.ByPopularity(practice.Accounts).ToList().IndexOf(account)),
            ("刀神榜", KnifeGods.Ranking(practice).FindIndex(entry => entry.Account == account)),
        ];
        return [.. places.Where(each => each.Place >= 0).Select(JsonNode (each) => new JsonObject { ["name"] = each.Name, ["rank"] = each.Place + 1 })];
    }

    /// <summary>The page behind a place or a badge on a profile.</summary>
    string Ranking(WebCall call)
    {
        const int listed = 200;
        var (title, places) = (RankingPage)call.Number("type") switch
        {
            RankingPage.Popularity =>
                ("人气榜", HomePages.ByPopularity(practice.Accounts).Select(account => (Account: account, Score: (long)HomePages.Popularity(account)))),
            RankingPage.KnifeGods => ("刀神榜", KnifeGods.Ranking(practice)),
            RankingPage.Support => ("声援榜", GiftServer.Givers(practice).Where(giver => !giver.Account.HidesRank)),
            _ => ("暂无记录", []),
        };
        var lines = places.Take(listed).Select((entry, place) => $"{place + 1} · {call.Language.NameOf(entry.Account)} · {entry.Score}");
        return new Article(title, "", [.. lines]).Write(call.Language);
    }

    JsonObject Profile(WebCall call)
    {
        var account = call.Text("username").Length > 0
            ? practice.Accounts.Search(call.Text("username"))
            : practice.Accounts.ByUid(call.Number(call.Text("dstuin").Length > 0 ? "dstuin" : "dstuid"));
        if (account is null)
            return new JsonObject { ["result"] = NoSuchUser };
        var reader = practice.Web.UserOf(call);
        var memberType = practice.Memberships.LastMemberType(account.Uid);
        var presence = Presence.Of(practice, account);
        var profile = new JsonObject
        {
            ["result"] = 0,
            ["uid"] = account.Uid,
            ["gameuin"] = account.Uid,
            ["username"] = account.Nickname,
            ["englishname"] = account.GlobalName,
            ["dan"] = account.Grade,
            ["gender"] = Account.Gender,
            ["country"] = account.Country,
            // A profile shows its coins to whoever is signed in, and diamonds to their owner.
            ["money"] = reader is null ? 0 : practice.Wallet.Balance(account.Uid, Asset.Coins),
            ["diamond"] = reader != account ? 0 : practice.Wallet.Balance(account.Uid, Asset.Diamonds),
            ["totalwin"] = account.Won,
            ["totallost"] = account.Lost,
            ["totalequal"] = account.Drawn,
            ["last_perf"] = LatestResults.Text(practice, account.Uid),
            // A draw counts for nothing; without any text the client would count the latest results towards the grade.
            ["danrecentroundinfo"] = StringHelper.Either(account.Recent, "="),
            ["avatarid"] = account.Avatar,
            ["avatar_url"] = practice.AvatarOf(account),
            ["avatar_md5"] = account.AvatarVersion,
            ["signature"] = account.Signature,
            ["friendtype"] = practice.Relations.IsFollowing(call.Number("srcuid"), account.Uid) ? 1 : 0,
            ["follow_count"] = practice.Relations.FollowedBy(account.Uid).Count,
            ["fansnum"] = practice.Relations.CountFans(account.Uid),
            ["state"] = (int)presence.State,
            ["state_info"] = Rooms(presence),
            ["rank_list_v2"] = Rankings(account),
            ["display_champion_rank"] = !account.HidesRank && GiftServer.HasGiven(practice, account.Uid),
            ["member_type"] = (int)memberType,
            ["qi_feng_info"] = new JsonObject { ["medal_url"] = account.HidesStyle ? "" : Ai.StyleServer.MedalOf(practice, account.Uid) },
            ["member_end_date"] = practice.Memberships.End(account.Uid, memberType),
            ["chess_vip"] = practice.Memberships.End(account.Uid, MemberTier.Study) > 0 ? 1 : 0,
            ["chess_vip_deadline"] = practice.Memberships.End(account.Uid, MemberTier.Study),
            ["server_time"] = practice.Now.ToUnixTimeSeconds(),
        };
        return practice.FlyCutterRecords.AddToProfile(practice, account.Uid, profile);
    }
}
