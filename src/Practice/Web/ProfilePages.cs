using System.Text.Json.Nodes;

namespace Mochuan.Practice.Web;

/// <summary>Who a player is, and the records of the games played here.</summary>
public sealed class ProfilePages(AccountStore accounts)
{
    const int NoSuchUser = 111217;
    const int InvalidToken = 111222;
    const int NoSuchRecord = -3;

    public void AddTo(WebSide web)
    {
        web.Add("/cgi/QueryUserInfoPanel", Profile);
        web.Add("/shop/HttpSubscribeInfo", _ => new JsonObject { ["result"] = 0, ["subscribe_info"] = new JsonArray() });
        web.Add("/chessbook/KVWQFetchChessList", SignedIn(Records));
        web.Add("/chessbook/KVWQFetchChess", SignedIn(Record));
    }

    /// <summary>Records are for those who are signed in. Some callers escape their query twice.</summary>
    Page SignedIn(Page page) => call => accounts.ByToken(Uri.UnescapeDataString(call.Text("token")), call.Number("srcuid")) is null
        ? new JsonObject { ["result"] = InvalidToken }
        : page(call);

    JsonObject Profile(WebCall call)
    {
        var account = call.Text("dstuid").Length > 0 ? accounts.ByUid(call.Number("dstuid")) : accounts.ByName(call.Text("username"));
        if (account is null)
            return new JsonObject { ["result"] = NoSuchUser };
        return new JsonObject
        {
            ["result"] = 0,
            ["uid"] = account.Uid,
            ["gameuin"] = account.Uid,
            ["username"] = account.Nickname,
            ["englishname"] = account.GlobalName,
            ["dan"] = account.Grade,
            ["country"] = Account.HomeCountry,
            ["money"] = account.Coins,
            ["diamond"] = 0,
            ["totalwin"] = account.Won,
            ["totallost"] = account.Lost,
            ["totalequal"] = account.Drawn,
            ["last_perf"] = account.Recent,
            ["danrecentroundinfo"] = account.Recent,
            ["avatarid"] = account.Avatar,
            ["signature"] = account.Signature,
            ["member_type"] = 0,
            ["server_time"] = DateTimeOffset.UtcNow.ToUnixTimeSeconds(),
            ["qi_feng_info"] = new JsonObject(),
        };
    }

    /// <summary>Newest first; a following page names the last record already shown.</summary>
    JsonObject Records(WebCall call)
    {
        var player = call.Number("dstuid");
        var before = call.Number("lastCode");
        var most = (int)Math.Clamp(call.Number("fetchnum"), 1, 100);
        var games = accounts.Games.Reverse()
            .Where(game => game.IsOf(player) && (before == 0 || game.Id < before))
            .Take(most);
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
        Describe("black", game.Black);
        Describe("white", game.White);
        return summary;

        void Describe(string side, long uid)
        {
            var player = accounts.ByUid(uid);
            summary[side + "uid"] = uid;
            summary[side + "nick"] = player?.Nickname;
            summary[side + "enname"] = player?.GlobalName;
            summary[side + "dan"] = player?.Grade;
            summary[side + "country"] = Account.HomeCountry;
            summary[side + "_ai"] = player?.IsHouse == true ? 1 : 0;
        }
    }

    JsonObject Record(WebCall call) => accounts.Game(call.Number("chessid")) is { } game
        ? new JsonObject { ["result"] = 0, ["chess"] = game.Sgf }
        : new JsonObject { ["result"] = NoSuchRecord };
}
