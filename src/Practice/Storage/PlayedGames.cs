namespace Mochuan.Practice.Storage;

/// <summary>Every finished game, kept for good. Lists are newest first.</summary>
public sealed class PlayedGames
{
    readonly Database database;
    readonly World world;
    long lastId;

    public PlayedGames(Database database, World world)
    {
        (this.database, this.world) = (database, world);
        database.Define("games", """
            CREATE TABLE games (
                id INTEGER PRIMARY KEY, title TEXT, black INTEGER, white INTEGER, black_grade INTEGER, white_grade INTEGER,
                board_size INTEGER, chess_rule INTEGER, additional_rule INTEGER, handicap INTEGER, komi INTEGER, playing_type INTEGER,
                winner INTEGER, points INTEGER, reason INTEGER, move_count INTEGER, started INTEGER, ended INTEGER, position TEXT, sgf TEXT);
            CREATE INDEX games_of_black ON games (black);
            CREATE INDEX games_of_white ON games (white)
            """,
            "CREATE TABLE cleared_losses (uid INTEGER, game INTEGER, PRIMARY KEY (uid, game))",
            // Without a game a row hides them all.
            "DELETE FROM cleared_losses WHERE game IS NULL");
    }

    /// <summary>The present time in milliseconds, or the next number that no game has had.</summary>
    public long NewId() =>
        lastId = Math.Max(world.Now.ToUnixTimeMilliseconds(), Math.Max(lastId, database.Number($"SELECT max(id) FROM games")) + 1);

    /// <summary>A game that is not stored here yet has this id already.</summary>
    public void Reserve(long id) => lastId = Math.Max(lastId, id);

    public void Add(PlayedGame game) => database.Run($"""
        INSERT INTO games VALUES (
            {game.Id}, {game.Title}, {game.Black}, {game.White}, {game.BlackGrade}, {game.WhiteGrade},
            {game.BoardSize}, {game.ChessRule}, {game.AdditionalRule}, {game.Handicap}, {game.Komi}, {game.PlayingType},
            {game.Winner}, {game.Points}, {game.Reason}, {game.MoveCount}, {game.Started}, {game.Ended}, {game.Position}, {game.Sgf})
        """);

    public PlayedGame? Find(long id) => Select($"SELECT * FROM games WHERE id = {id}").FirstOrDefault();

    /// <summary>Of the games played here; uploads are left out.</summary>
    public List<PlayedGame> Latest(int count) => Select($"SELECT * FROM games WHERE black > 0 ORDER BY id DESC LIMIT {count}");

    /// <param name="before">The id of the last game of the previous page.</param>
    public List<PlayedGame> Of(long uid, int count, long before = long.MaxValue) =>
        Select($"SELECT * FROM games WHERE (black = {uid} OR white = {uid}) AND id < {before} ORDER BY id DESC LIMIT {count}");

    /// <summary>Ordinary games that the user has won, those included that a card has cleared from the totals.</summary>
    public int CountWins(long uid) => (int)database.Number($"""
        SELECT COUNT(*) FROM games WHERE additional_rule != {AdditionalRuleType.EN_ADDI_FLY_CUTTER}
            AND ((black = {uid} AND winner = 1) OR (white = {uid} AND winner = 2))
        """);

    /// <summary>Whether the user has won, for each of the latest games of one kind that somebody has won.</summary>
    public List<bool> Decided(long uid, int count, bool isFlyCutter) => database.Query($"""
        SELECT (CASE winner WHEN 1 THEN black ELSE white END) = {uid} AS has_won FROM games WHERE (black = {uid} OR white = {uid}) AND winner IN (1, 2)
            AND (additional_rule = {AdditionalRuleType.EN_ADDI_FLY_CUTTER}) = {isFlyCutter}
            AND id NOT IN (SELECT game FROM cleared_losses WHERE uid = {uid}) ORDER BY id DESC LIMIT {count}
        """, row => row.Bool("has_won"));

    /// <summary>The game stays, but the latest results of its loser no longer tell of it.</summary>
    public void ClearLatestLoss(long uid, bool isFlyCutter) => database.Run($"""
        INSERT OR IGNORE INTO cleared_losses SELECT {uid}, id FROM games WHERE ((black = {uid} AND winner = 2) OR (white = {uid} AND winner = 1))
            AND (additional_rule = {AdditionalRuleType.EN_ADDI_FLY_CUTTER}) = {isFlyCutter} ORDER BY id DESC LIMIT 1
        """);

    /// <summary>Those that two players have decided between them.</summary>
    public List<PlayedGame> Between(long one, long other, bool isFlyCutter = false) => Select($"""
        SELECT * FROM games WHERE ((black = {one} AND white = {other}) OR (black = {other} AND white = {one})) AND winner IN (1, 2)
            AND (additional_rule = {AdditionalRuleType.EN_ADDI_FLY_CUTTER}) = {isFlyCutter} ORDER BY id DESC
        """);

    /// <summary>Any other list: a query for all columns of the table.</summary>
    public List<PlayedGame> Select(FormattableString sql) => database.Query(sql, row => new PlayedGame
    {
        Id = row.Long("id"),
        Title = row.Text("title"),
        Black = row.Long("black"),
        White = row.Long("white"),
        BlackGrade = row.Int("black_grade"),
        WhiteGrade = row.Int("white_grade"),
        BoardSize = row.Int("board_size"),
        ChessRule = (ChessRule)row.Int("chess_rule"),
        AdditionalRule = row.Int("additional_rule"),
        Handicap = row.Int("handicap"),
        Komi = row.Int("komi"),
        PlayingType = row.Int("playing_type"),
        Winner = row.Int("winner"),
        Points = row.Int("points"),
        Reason = row.Int("reason"),
        MoveCount = row.Int("move_count"),
        Started = row.Time("started"),
        Ended = row.Time("ended"),
        Position = row.Text("position"),
        Sgf = row.Text("sgf"),
    });
}
