using proto.game;

namespace Mochuan.Practice.Records;

/// <summary>Describes stored games the way every list of records does.</summary>
public sealed class RecordSummaries(PracticeContext practice)
{
    public JsonObject Summary(PlayedGame game, UserLanguage language = default)
    {
        var summary = new JsonObject
        {
            ["chessid"] = game.Id,
            ["title"] = Title(game, language),
            ["winner"] = game.Winner,
            ["point"] = game.Points,
            ["reason"] = game.Reason,
            ["movenum"] = game.MoveCount,
            ["boardsize"] = game.BoardSize,
            ["handicap"] = game.Handicap,
            ["firstcolor"] = game.Handicap > 1 || game.ChessRule == ChessRule.CHIZI ? 2 : 1,
            ["chessrule"] = (int)game.ChessRule,
            ["gametype"] = (int)Kind(game),
            ["additionalrule"] = AdditionalRule(game),
            ["commenttype"] = Commentaries.Of(game).Count > 0 ? 1 : 0,
            ["starttime"] = Time(game.Started),
            ["endtime"] = Time(game.Ended),
        };
        Describe("black", game.Black, game.BlackGrade, "PB");
        Describe("white", game.White, game.WhiteGrade, "PW");
        return summary;

        void Describe(string side, long uid, int grade, string nameInRecord)
        {
            var player = practice.Accounts.ByUid(uid);
            var name = player?.Nickname ?? new SgfProperties(game.Sgf).Text(nameInRecord);
            summary[side + "uid"] = uid;
            summary[side + "nick"] = name;
            summary[side + "enname"] = player?.GlobalName ?? name;
            summary[side + "dan"] = grade;
            summary[side + "_fc_grade"] = practice.FlyCutterRecords.GradeIn(game, uid);
            summary[side + "_ai"] = player?.IsHouse == true ? 1 : 0;
            if (player is null)
                return;
            summary[side + "country"] = player.Country;
            summary[side + "avatar"] = player.Avatar;
            summary[side + "avatarmd5"] = $"{player.AvatarVersion}";
        }
    }

    /// <summary>The players' names for a reader; a game entered by hand has names without accounts.</summary>
    public (string Black, string White) Names(PlayedGame game, UserLanguage language) => (
        language.NameOf(practice.Accounts.ByUid(game.Black)) ?? new SgfProperties(game.Sgf).Text("PB"),
        language.NameOf(practice.Accounts.ByUid(game.White)) ?? new SgfProperties(game.Sgf).Text("PW"));

    internal static string Title(PlayedGame game, UserLanguage language) => game.IsUploaded ? game.Title : language.Translate(game.Title);

    internal static int AdditionalRule(PlayedGame game) =>
        game.ChessRule == ChessRule.CHIZI ? (int)Rules.Model.AdditionalRuleType.EN_ADDI_CHIZI : game.AdditionalRule;

    internal static PCChessBookType Kind(PlayedGame game) => game.IsUploaded ? PCChessBookType.JiPu : (PlayingType)game.PlayingType switch
    {
        PlayingType.E_PlayingType_Dan => PCChessBookType.SJJ,
        PlayingType.E_PlayingType_Match => PCChessBookType.BS,
        _ => PCChessBookType.YYS,
    };

    static string Time(DateTimeOffset time) => time.ToLocalTime().ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
}
