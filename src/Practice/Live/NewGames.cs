namespace Mochuan.Practice.Live;

/// <summary>
/// The games for the house's boards and the arena that nobody has seen yet: only on these can stakes be taken. The engine plays them shortly before
/// they are shown, and only while no user plays. Until a game has been shown to its end, no list and no record knows it.
/// </summary>
public sealed class NewGames
{
    /// <summary>The arena has no programme: its games wait until their turn comes.</summary>
    public const int Arena = -1;

    const int Waiting = 0, DaysKept = 1;

    /// <summary>A game takes the engine some tenths of a second. Played so far apart they are not felt, and still keep ahead of the programme.</summary>
    const double SecondsBeforeTheFirst = 5, SecondsBetweenGames = 30;

    const double MinutesAhead = 2;

    /// <summary>A short game takes its time, but nobody is to fall asleep over it.</summary>
    const double SlowestPace = 9;

    readonly PracticeContext practice;

    public NewGames(PracticeContext practice)
    {
        this.practice = practice;
        Find = FindPlayed;
        practice.Database.Define("new games", """
            CREATE TABLE new_games (
                id INTEGER PRIMARY KEY, board INTEGER, begins INTEGER, ends INTEGER, black INTEGER, white INTEGER, is_fly_cutter INTEGER,
                pace REAL, record TEXT, is_watched INTEGER DEFAULT 0, is_over INTEGER DEFAULT 0);
            CREATE INDEX new_games_by_place ON new_games (board, begins)
            """);
    }

    /// <summary>The new game for a place in the programme, if there is one. Tests replace it: they know no game beforehand.</summary>
    public Func<ShownGame, NewGame?> Find { get; set; }

    /// <summary>From now on plays whatever is needed next.</summary>
    public void Begin()
    {
        practice.Every(SecondsBetweenGames, EndDue);
        practice.Games.WhileNobodyPlays(SecondsBeforeTheFirst, SecondsBetweenGames, PlayNext);
    }

    /// <summary>Somebody has entered the room of this game: they may want its record.</summary>
    public void Watch(long id)
    {
        if (practice.Database.Run($"UPDATE new_games SET is_watched = 1 WHERE id = {id} AND NOT is_watched") > 0)
            Publish($"SELECT * FROM new_games WHERE id = {id} AND is_over");
    }

    /// <summary>Games that have been shown to their end become records like any other, if anybody has looked.</summary>
    void EndDue()
    {
        var now = practice.Now.ToUnixTimeSeconds();
        if (practice.Database.Run($"UPDATE new_games SET is_over = 1 WHERE ends <= {now} AND begins > {Waiting} AND NOT is_over") > 0)
            Publish($"SELECT * FROM new_games WHERE is_over AND is_watched");
        practice.Database.Run($"DELETE FROM new_games WHERE ends < {practice.Now.AddDays(-DaysKept).ToUnixTimeSeconds()} AND begins > {Waiting}");
    }

    void Publish(FormattableString watched)
    {
        foreach (var (game, ends) in practice.Database.Query(watched, row => (Read(row), row.Long("ends"))))
            if (practice.PlayedGames.Find(game.Id) is null)
                HouseGames.Enter(game with { Ended = DateTimeOffset.FromUnixTimeSeconds(ends) }, practice);
    }

    NewGame? FindPlayed(ShownGame shown)
    {
        var begins = shown.Begins.ToUnixTimeSeconds();
        var played = Played();
        if (shown.Board != Arena || played is not null)
            return played;
        practice.Database.Run($"""
            UPDATE new_games SET begins = {begins}, ends = ends + {begins} WHERE id = (SELECT min(id) FROM new_games
                WHERE board = {Arena} AND begins = {Waiting} AND black = {shown.Game.Black} AND white = {shown.Game.White})
            """);
        return Played();

        NewGame? Played() => practice.Database.Query($"SELECT * FROM new_games WHERE board = {shown.Board} AND begins = {begins}",
            row => new NewGame(Read(row), row.Double("pace"), row.Bool("is_over"))).FirstOrDefault();
    }

    PlayedGame Read(Row row) => HouseGames.Read(row.Text("record"), row.Long("id"), practice, row.Bool("is_fly_cutter")) with
    {
        Started = DateTimeOffset.FromUnixTimeSeconds(row.Long("begins")),
    };

    async Task PlayNext()
    {
        if (NextWithout() is not { } shown)
            return;
        var skill = HousePlayers.SkillBetween(shown.Game.Black, shown.Game.White);
        var match = await new HouseMatch(practice.Engines, new Random(practice.Chance.Next())).Play(shown.Game.Rule(), skill);
        // Who has begun to watch the recorded game meanwhile sees it to its end.
        if (match is not null && !practice.Broadcasts.IsWatched(shown))
            practice.Database.Transact(() => Add(shown, match));
    }

    /// <summary>The place that needs a game most: fly-cutter games take the most stakes.</summary>
    ShownGame? NextWithout() =>
        practice.Broadcasts.Arena.Following.Select(game => new ShownGame(Arena, game, DateTimeOffset.UnixEpoch))
            .Concat(practice.Exhibitions.At(practice.Now).Reverse())
            .Concat(practice.Exhibitions.At(practice.Now.AddMinutes(MinutesAhead)).Reverse())
            .FirstOrDefault(shown => shown.Board != ExhibitionGames.CommentedBoard && !practice.Broadcasts.IsWatched(shown) && !IsPlayed(shown));

    bool IsPlayed(ShownGame shown) => practice.Database.Number($"""
        SELECT count(*) FROM new_games WHERE board = {shown.Board} AND begins = {shown.Begins.ToUnixTimeSeconds()}
            AND (board != {Arena} OR (black = {shown.Game.Black} AND white = {shown.Game.White}))
        """) > 0;

    void Add(ShownGame shown, Match match)
    {
        var (game, begins) = (shown.Game, shown.Begins.ToUnixTimeSeconds());
        var pace = shown.Board == Arena ? ReplayBroadcast.SecondsPerMove
            : Math.Min(SlowestPace, (double)game.MoveCount * ReplayBroadcast.SecondsPerMove / match.Moves.Count);
        practice.Database.Run($"""
            INSERT INTO new_games (id, board, begins, ends, black, white, is_fly_cutter, pace, record) VALUES (
                {practice.PlayedGames.NewId()}, {shown.Board}, {begins}, {begins + (long)(pace * match.Moves.Count)}, {game.Black}, {game.White},
                {game.IsFlyCutter}, {pace}, {HouseGames.Write(match, practice.Accounts[game.Black], practice.Accounts[game.White])})
            """);
        practice.Broadcasts.Renew(shown);
    }
}
