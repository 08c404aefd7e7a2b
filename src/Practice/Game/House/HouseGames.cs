using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>Games between the house players, recorded for the lists of a service where nobody has played yet.</summary>
static class HouseGames
{
    /// <summary>They are numbered from 1; every other game has a time for its id.</summary>
    public const long IdLimit = 10_000;

    const int OpeningMoves = 60, FirstFlyCutterId = 1000;

    /// <summary>A record has points, two of which are one stone; a result has hundredths of stones.</summary>
    const int PointOfStone = 50;

    public static IEnumerable<PlayedGame> Read(PracticeContext practice) =>
        Records().Select((sgf, index) => Read(sgf, index + 1, practice));

    /// <summary>These are only shown, not stored.</summary>
    public static IEnumerable<PlayedGame> ReadFlyCutter(PracticeContext practice) => Records("HouseFlyCutterGames.sgf")
        .Select((sgf, index) => Read(sgf, FirstFlyCutterId + index, practice, isFlyCutter: true));

    /// <summary>Enters a game and its result as if it had just been played.</summary>
    public static void Enter(PlayedGame game, PracticeContext practice)
    {
        practice.PlayedGames.Add(game);
        Account[] players = [practice.Accounts[game.Black], practice.Accounts[game.White]];
        if (game.IsFlyCutter)
        {
            practice.FlyCutterRecords.Enter(game, players, isRanked: false);
            return;
        }
        foreach (var account in players)
        {
            Results.Count(account, game);
            practice.Accounts.Save(account);
        }
    }

    /// <summary>One of the games on 19 lines when its opening is over; black is to move.</summary>
    public static Match MiddleGame(Random chance)
    {
        var games = Records().Select(WithoutPlayers).Where(game => game.BoardSize == BoardSize.BS_19).ToArray();
        return games[chance.Next(games.Length)].Replay(OpeningMoves);
    }

    /// <summary>The record of a finished game, with its result.</summary>
    public static string Write(Match match, Account black, Account white)
    {
        var (sgf, outcome) = (match.Sgf(black.Nickname, white.Nickname), match.Outcome!);
        var margin = outcome.Points < 0 ? "R" : ((double)outcome.Points / PointOfStone).ToString(CultureInfo.InvariantCulture);
        return $"{sgf[..^1]}RE[{(outcome.Winner == StoneColor.SC_BLACK ? 'B' : 'W')}+{margin}])";
    }

    /// <summary>A game without a result.</summary>
    public static PlayedGame ReadOpen(string sgf, long id, PracticeContext practice)
    {
        var record = new SgfProperties(sgf);
        var (black, white) = (practice.Accounts.ByName(record.Text("PB"))!, practice.Accounts.ByName(record.Text("PW"))!);
        return WithoutPlayers(sgf) with { Id = id, Black = black.Uid, White = white.Uid, BlackGrade = black.Grade, WhiteGrade = white.Grade };
    }

    public static IEnumerable<string> Records(string name = "HouseGames.sgf")
    {
        using var file = new StreamReader(typeof(HouseGames).Assembly.GetManifestResourceStream(name)!);
        while (file.ReadLine() is { } record)
            yield return record;
    }

    static PlayedGame WithoutPlayers(string sgf) => new()
    {
        Title = "陪练示范局",
        BoardSize = (int)new SgfProperties(sgf).Number("SZ"),
        ChessRule = ChessRule.CHINA,
        Komi = Match.AreaKomi,
        PlayingType = (int)PlayingType.E_PlayingType_Leisure,
        Sgf = sgf,
    };

    public static PlayedGame Read(string sgf, long id, PracticeContext practice, bool isFlyCutter = false)
    {
        var game = ReadOpen(sgf, id, practice);
        var (match, result) = (game.Replay(), new SgfProperties(sgf).Text("RE"));
        var isResigned = result.EndsWith('R');
        return game with
        {
            Title = isFlyCutter ? "陪练飞刀局" : game.Title,
            AdditionalRule = (int)(isFlyCutter ? ENAdditionalRuleType.EN_ADDI_FLY_CUTTER : ENAdditionalRuleType.EN_ADDI_BASIC),
            Winner = result[0] == 'B' ? 1 : 2,
            Points = isResigned ? (int)SpecialResult.SR_MID_GAME : (int)(double.Parse(result.AsSpan(2), CultureInfo.InvariantCulture) * PointOfStone),
            Reason = (int)(isResigned ? ENGameEndReason.EER_OPP_RESIGN : ENGameEndReason.EER_SKIP_FORCE_CALCULATE),
            MoveCount = match.Moves.Count,
            Started = practice.Now,
            Ended = practice.Now,
            Position = match.Position(),
        };
    }
}
