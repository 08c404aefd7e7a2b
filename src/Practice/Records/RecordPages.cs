using proto.chessbook;
using proto.game;

namespace Mochuan.Practice.Records;

/// <summary>The lists of records, a record's text and its comments.</summary>
sealed class RecordPages(PracticeContext practice)
{
    const int BadSignature = -2, NoSuchRecord = -3;
    const int LongestPage = 100;

    public static void AddTo(PracticeContext practice)
    {
        var pages = new RecordPages(practice);
        AddSigned("/chessbook/KVWQFetchChessList", pages.List);
        AddSigned("/chessbook/KVWQFetchChess", pages.Record);
        AddSigned("/chessbook/FetchChessVoice", pages.Comments);
        AddSigned("/chessbook/FetchChessVoice2", pages.Comments);
        practice.Web.Add("/user/getinfo/uid/*", pages.Player);

        void AddSigned(string path, Func<Account, WebCall, JsonObject> page) =>
            practice.Web.AddForUser(path, (user, call) => IsSigned(call) ? page(user, call) : new JsonObject { ["result"] = BadSignature });
    }

    static bool IsSigned(WebCall call) =>
        call.Text("session") == ServiceSettings.Inst.Signature(call.Text("srcuid"), call.Text("time"));

    /// <summary>What anybody may know of a player; nothing for a number that is nobody's.</summary>
    JsonObject Player(WebCall call) =>
        !long.TryParse(call.Path.Split('/')[^1], out var uid) || practice.Accounts.ByUid(uid) is not { } player ? [] : new()
        {
            ["uid"] = uid,
            ["nickname"] = player.Nickname,
            ["globalname"] = player.GlobalName,
            ["country"] = player.Country,
            ["grade"] = player.Grade,
            ["avatarid"] = player.Avatar,
            ["avatar_md5"] = $"{player.AvatarVersion}",
        };

    /// <summary>Newest first; a following page names the last record already shown.</summary>
    JsonObject List(Account user, WebCall call)
    {
        var (games, player) = (practice.PlayedGames, call.Number("dstuid"));
        var before = call.Number("lastCode") is > 0 and var last ? last : long.MaxValue;
        var most = (int)Math.Clamp(call.Number("fetchnum"), 1, LongestPage);
        var list = (EnChessBookType)call.Number("type");
        var page = list switch
        {
            EnChessBookType.CHESSBOOK_MINE or EnChessBookType.CHESSBOOK_OTHERPLAYER when player > 0 => games.Of(player, most, before),
            EnChessBookType.CHESSBOOK_MATCH => games.Select($"""
                SELECT * FROM games WHERE (black = {player} OR white = {player}) AND playing_type = {PlayingType.E_PlayingType_Match}
                AND id < {before} ORDER BY id DESC LIMIT {most}
                """),
            EnChessBookType.CHESSBOOK_RECORDER => games.Select($"""
                SELECT games.* FROM games JOIN uploads ON uploads.game = games.id
                WHERE uploads.uid = {call.Number("recorderuid")} AND id < {before} ORDER BY id DESC LIMIT {most}
                """),
            EnChessBookType.CHESSBOOK_LIVE => HouseRecords(),
            // There are no professionals here: the house's games on the full board stand in for theirs.
            EnChessBookType.CHESSBOOK_PROFESSIONAL => HouseRecords().Where(game => game.BoardSize == BoardSize.BS_19),
            EnChessBookType.CHESSBOOK_SUPER_EXPLAIN => HouseRecords().Where(game => Commentaries.Of(game).Count > 0),
            _ => [],
        };
        return new JsonObject { ["result"] = 0, ["chesslist"] = new JsonArray([.. page.Take(most).Select(Row)]) };

        List<PlayedGame> HouseRecords() => games.Select($"SELECT * FROM games WHERE id < {Math.Min(before, HouseGames.IdLimit)} ORDER BY id DESC");

        JsonNode Row(PlayedGame game)
        {
            var row = practice.Records.Summary(game, user.Language);
            if (list is EnChessBookType.CHESSBOOK_LIVE or EnChessBookType.CHESSBOOK_PROFESSIONAL)
                row["gametype"] = (int)PCChessBookType.ZB;
            else if (list is EnChessBookType.CHESSBOOK_SUPER_EXPLAIN)
                row["gametype"] = (int)PCChessBookType.JJ;
            return row;
        }
    }

    JsonObject Record(Account user, WebCall call) => practice.PlayedGames.Find(call.Number("chessid")) is { } game
        ? new JsonObject
        {
            ["result"] = 0,
            ["chess"] = RecordText.Of(game, practice.Records.Names(game, user.Language), user.Language),
            ["essence"] = practice.Reviews.DetailedType(user.Uid, game.Id),
        }
        : new JsonObject { ["result"] = NoSuchRecord };

    JsonObject Comments(Account user, WebCall call)
    {
        var notes = practice.PlayedGames.Find(call.Number("chessid")) is { } game ? Commentaries.Of(game) : [];
        return new JsonObject { ["result"] = 0, ["allcomment"] = new JsonArray([.. notes.Select(Comment)]) };

        JsonNode Comment(Commentaries.Note note, int index) => new JsonObject
        {
            ["round"] = index + 1,
            ["richcomment"] = new JsonArray(new JsonObject
            {
                ["type"] = (int)SP_RICHCOMMENT_T.SP_RICHCOMMENT_TEXT,
                ["comment"] = user.Language.Translate(note.Text),
            }),
        };
    }
}
