using System.Globalization;
using System.Text.RegularExpressions;
using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>Games between the house players, recorded for the lists of a service where nobody has played yet.</summary>
static partial class HouseGames
{
    const int OpeningMoves = 60;

    public static IEnumerable<PlayedGame> Read(AccountStore accounts)
    {
        var time = DateTime.UtcNow;
        return Records().Select((record, index) => Read(record, index + 1, time, name => accounts.ByName(name)!.Uid));
    }

    /// <summary>One of the games on 19 lines when its opening is over; black is to move.</summary>
    public static Match MiddleGame()
    {
        var games = Records().Where(record => record.Contains("SZ[19]")).ToArray();
        return Replay(Random.Shared.GetItems(games, 1)[0], OpeningMoves);
    }

    /// <summary>The game after so many of its moves.</summary>
    public static Match Replay(string record, int moves)
    {
        var properties = Properties(record);
        var match = new Match(new GameRule
        {
            boardsize = int.Parse(properties.Find(property => property.Name == "SZ").Value, CultureInfo.InvariantCulture),
            komi = Match.AreaKomi,
            chess_rule = (int)ChessRule.CHINA,
            playing_type = (int)PlayingType.E_PlayingType_Leisure,
        });
        foreach (var (_, point) in properties.Where(property => property.Name is "B" or "W").Take(moves))
            if (point.Length == 0)
                match.Pass(match.ToMove);
            else
                match.Play(match.ToMove, point[0] - 'a', point[1] - 'a');
        return match;
    }

    static IEnumerable<string> Records()
    {
        using var file = new StreamReader(typeof(HouseGames).Assembly.GetManifestResourceStream("HouseGames.sgf")!);
        while (file.ReadLine() is { } record)
            yield return record;
    }

    static List<(string Name, string Value)> Properties(string record) =>
        [.. Property().Matches(record).Select(match => (match.Groups[1].Value, match.Groups[2].Value))];

    static PlayedGame Read(string record, int id, DateTime time, Func<string, long> uidOf)
    {
        var properties = Properties(record);
        string Value(string name) => properties.Find(property => property.Name == name).Value;

        var match = Replay(record, int.MaxValue);
        var result = Value("RE");
        var isResigned = result.EndsWith('R');
        return new PlayedGame
        {
            Id = id,
            Title = "陪练示范局",
            Black = uidOf(Value("PB")),
            White = uidOf(Value("PW")),
            BoardSize = match.Size,
            CountsArea = true,
            Winner = result[0] == 'B' ? 1 : 2,
            // The record has points; two of them are one stone.
            Points = isResigned ? (int)SpecialResult.SR_MID_GAME : (int)(double.Parse(result.AsSpan(2), CultureInfo.InvariantCulture) * 50),
            Reason = (int)(isResigned ? ENGameEndReason.EER_OPP_RESIGN : ENGameEndReason.EER_SKIP_FORCE_CALCULATE),
            PlayingType = match.Rule.playing_type!.Value,
            MoveCount = match.Moves.Count,
            Started = time,
            Ended = time,
            Position = match.Position(),
            Sgf = record,
        };
    }

    [GeneratedRegex(@"([A-Z]+)\[([^\]]*)\]")]
    private static partial Regex Property();
}
