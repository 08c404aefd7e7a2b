using System.Text.Json.Nodes;

namespace Mochuan.Practice.Web;

/// <summary>Who a player is, and the records of the games played here.</summary>
sealed class ProfilePages(PracticeContext practice)
{
    const int NoSuchUser = 111217;
    const int NoSuchRecord = -3;

    public static void AddTo(PracticeContext practice)
    {
        var (web, pages) = (practice.Web, new ProfilePages(practice));
        web.Add("/cgi/QueryUserInfoPanel", pages.Profile);
        web.Add("/shop/HttpSubscribeInfo", _ => new JsonObject { ["result"] = 0, ["subscribe_info"] = new JsonArray() });
        web.AddForUser("/chessbook/KVWQFetchChessList", pages.Records);
        web.AddForUser("/chessbook/KVWQFetchChess", pages.Record);
    }

    JsonObject Profile(WebCall call)
    {
        var account = call.Text("dstuid").Length > 0
            ? practice.Accounts.ByUid(call.Number("dstuid"))
            : practice.Accounts.ByName(call.Text("username"));
        if (account is null)
            return new JsonObject { ["result"] = NoSuchUser };
        var memberType = practice.Memberships.MemberType(account.Uid);
        return new JsonObject
        {
            ["result"] = 0,
            ["uid"] = account.Uid,
            ["gameuin"] = account.Uid,
            ["username"] = account.Nickname,
            ["englishname"] = account.GlobalName,
            ["dan"] = account.Grade,
            ["country"] = Account.HomeCountry,
            ["money"] = practice.Wallet.Balance(account.Uid, Asset.Coins),
            ["diamond"] = practice.Wallet.Balance(account.Uid, Asset.Diamonds),
            ["totalwin"] = account.Won,
            ["totallost"] = account.Lost,
            ["totalequal"] = account.Drawn,
            ["last_perf"] = account.Recent,
            ["danrecentroundinfo"] = account.Recent,
            ["avatarid"] = account.Avatar,
            ["signature"] = account.Signature,
            ["member_type"] = (int)memberType,
            ["member_end_date"] = practice.Memberships.End(account.Uid, memberType),
            ["chess_vip"] = practice.Memberships.Has(account.Uid, MemberTier.Study) ? 1 : 0,
            ["chess_vip_deadline"] = practice.Memberships.End(account.Uid, MemberTier.Study),
            ["server_time"] = practice.Now.ToUnixTimeSeconds(),
            ["qi_feng_info"] = new JsonObject(),
        };
    }

    /// <summary>Newest first; a following page names the last record already shown.</summary>
    JsonObject Records(Account user, WebCall call)
    {
        var player = call.Number("dstuid");
        var before = call.Number("lastCode");
        var most = (int)Math.Clamp(call.Number("fetchnum"), 1, 100);
        var games = practice.PlayedGames.Of(player, most, before == 0 ? long.MaxValue : before);
        return new JsonObject { ["result"] = 0, ["chesslist"] = new JsonArray([.. games.Select(Summary)]) };
    }

    JsonNode Summary(PlayedGame game)
    {
        var summary = new JsonObject
        {
            ["chessid"] = game.Id,
            ["title"] = game.Title,
            ["winner"] = game.Winner,
            ["point"] = game.Points,
            ["reason"] = game.Reason,
            ["movenum"] = game.MoveCount,
            ["boardsize"] = game.BoardSize,
            ["firstcolor"] = 1,
            ["gametype"] = game.PlayingType,
            ["starttime"] = game.Started.ToString("yyyy-MM-dd HH:mm:ss"),
            ["endtime"] = game.Ended.ToString("yyyy-MM-dd HH:mm:ss"),
        };
        Describe("black", game.Black, game.BlackGrade);
        Describe("white", game.White, game.WhiteGrade);
        return summary;

        void Describe(string side, long uid, int grade)
        {
            var player = practice.Accounts.ByUid(uid);
            summary[side + "uid"] = uid;
            summary[side + "nick"] = player?.Nickname;
            summary[side + "enname"] = player?.GlobalName;
            summary[side + "dan"] = grade;
            summary[side + "country"] = Account.HomeCountry;
            summary[side + "_ai"] = player?.IsHouse == true ? 1 : 0;
        }
    }

    JsonObject Record(Account user, WebCall call) => practice.PlayedGames.Find(call.Number("chessid")) is { } game
        ? new JsonObject { ["result"] = 0, ["chess"] = game.Sgf }
        : new JsonObject { ["result"] = NoSuchRecord };
}
