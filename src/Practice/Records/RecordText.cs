using System.Text.RegularExpressions;
using proto.game;

namespace Mochuan.Practice.Records;

/// <summary>Writes a stored game in the dialect of SGF that clients read.</summary>
static partial class RecordText
{
    public static string Of(PlayedGame game, (string Black, string White) names, UserLanguage language)
    {
        var text = new StringBuilder($"(;GM[1]FF[4]{CSGF.ProductMark}");
        text.Append(CultureInfo.InvariantCulture, $"SZ[{game.BoardSize}]GN[{Plain(RecordSummaries.Title(game, language))}]")
            .Append(CultureInfo.InvariantCulture, $"DT[{game.Ended.ToLocalTime():yyyy-MM-dd}]PB[{Plain(names.Black)}]PW[{Plain(names.White)}]");
        if (!game.IsUploaded)
            text.Append($"BR[{Grade(game.BlackGrade)}]WR[{Grade(game.WhiteGrade)}]");
        text.Append($"KM[{game.Komi}]HA[{game.Handicap}]RU[{(game.ChessRule == ChessRule.JAPAN ? "Japanese" : "Chinese")}]")
            .Append($"RE[{Result(game)}]RL[{RecordSummaries.AdditionalRule(game)}]RN[{game.Reason}]");

        // Set-up stones are only seen in a node of their own.
        var stones = game.Replay(0).Stones().ToLookup(stone => stone.Side, stone => $"[{CSGF.Point(stone.X, stone.Y)}]");
        if (stones.Count > 0)
            text.Append(';').AppendJoin("", stones.Select(side => (side.Key == StoneColor.SC_BLACK ? "AB" : "AW") + string.Concat(side)));
        return text.Append(Moves(game, language)).Append(')').ToString();
    }

    public static string Result(PlayedGame game) => game.Winner is not (1 or 2) ? "draw" : (game.Winner == 1 ? "B+" : "W+") + game.Points switch
    {
        (int)SpecialResult.SR_TIMEOUT => "T",
        // The recorder asks who won, but not how.
        0 when game.IsUploaded => "0",
        <= 0 => "R",
        _ => (game.Points / 100.0).ToString(CultureInfo.InvariantCulture),
    };

    /// <summary>Passes are left out: two moves of one colour tell of them.</summary>
    static string Moves(PlayedGame game, UserLanguage language)
    {
        var notes = Commentaries.Of(game);
        var (text, endings) = (new StringBuilder(), new Stack<string>());
        foreach (var (index, move) in Move().Matches(game.Sgf).Index())
        {
            var note = notes.ElementAtOrDefault(index);
            // The main line comes first at each fork, so the variations close in reverse order after the last move.
            if (note?.Variation is { } variation)
            {
                text.Append('(');
                endings.Push($")({variation.Moves}{Comment(variation.Text)})");
            }
            text.Append(move.Value).Append(note is null ? "" : Comment(note.Text));
        }
        if (notes.Count > 0)
            text.Append(Comment(Commentaries.Ending));
        return text.AppendJoin("", endings).ToString();

        string Comment(string chinese) => $"C[{Plain(language.Translate(chinese))}]";
    }

    static string Grade(int grade) => grade < 18 ? $"{18 - grade}级" : $"{grade - 17}段"; // Not shown

    /// <summary>The dialect has no escapes, so its own signs become their full-width forms.</summary>
    static string Plain(string text) => Sign().Replace(text, sign => ((char)(sign.Value[0] - '!' + '！')).ToString());

    [GeneratedRegex(@"(?<=[\];]);[BW]\[[a-s]{2}\]")]
    private static partial Regex Move();

    [GeneratedRegex(@"[\[\]();\\]")]
    private static partial Regex Sign();
}
