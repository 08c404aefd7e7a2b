using proto.game;

namespace Mochuan.Practice.Storage;

/// <summary>The games that are being played, each as its players know it. The next service goes on with them.</summary>
public sealed class RunningGames
{
    readonly Database database;

    public RunningGames(Database database)
    {
        this.database = database;
        database.Define("running games", """
            CREATE TABLE running_games (
                id INTEGER PRIMARY KEY, room INTEGER, number INTEGER, rule BLOB, field BLOB, invite_type INTEGER, champion INTEGER, champion_wins INTEGER,
                sgf TEXT, stamp INTEGER, knives BLOB, is_choosing INTEGER, asker INTEGER, question INTEGER, counting INTEGER);
            CREATE TABLE running_seats (
                game INTEGER, place INTEGER, uid INTEGER, main REAL, periods INTEGER, period REAL, take_backs INTEGER, draw_offers INTEGER, multiple INTEGER,
                PRIMARY KEY (game, place)) WITHOUT ROWID
            """,
            "ALTER TABLE running_games ADD COLUMN opened INTEGER",
            "CREATE TABLE running_chats (id INTEGER PRIMARY KEY, game INTEGER, uid INTEGER, text TEXT)",
            $"""
            ALTER TABLE running_seats ADD COLUMN counts INTEGER DEFAULT {Seat.Counts};
            ALTER TABLE running_seats ADD COLUMN judges INTEGER DEFAULT {Seat.Judges}
            """,
            "ALTER TABLE running_seats ADD COLUMN games_won INTEGER",
            """
            ALTER TABLE running_seats ADD COLUMN estimates INTEGER;
            ALTER TABLE running_seats ADD COLUMN estimated TEXT;
            ALTER TABLE running_seats ADD COLUMN last_line INTEGER
            """);
    }

    /// <summary>Gives the line's number, which rises.</summary>
    public long AddLine(long game, long uid, string text) => database.Number($"INSERT INTO running_chats VALUES (NULL, {game}, {uid}, {text}) RETURNING id");

    /// <summary>What was said in the game's room after a line, and by whom.</summary>
    public List<(long Number, long Uid, string Text)> Lines(long game, long after = 0) => database.Query(
        $"SELECT * FROM running_chats WHERE game = {game} AND id > {after} ORDER BY id", row => (row.Long("id"), row.Long("uid"), row.Text("text")));

    /// <summary>A player has been sent the chat up to this line.</summary>
    public void Hear(long game, long uid, long line) => database.Run($"UPDATE running_seats SET last_line = {line} WHERE game = {game} AND uid = {uid}");

    public void Save(RunningGame game) => database.Transact(() =>
    {
        database.Run($"""
            REPLACE INTO running_games VALUES (
                {game.Id}, {game.RoomId}, {game.Number}, {NetMessage.EncodeProto(game.Rule)}, {NetMessage.EncodeProto(game.Field)}, {game.InviteType},
                {game.Champion?.Uid}, {game.Champion?.Wins}, {game.Sgf}, {game.Stamp}, {Bytes(game.Knives)}, {game.IsChoosing},
                {game.Question?.Asker}, {game.Question?.Kind}, {game.Counting}, {game.Opened})
            """);
        foreach (var (place, seat) in game.Seats.Index())
            database.Run($"""
                REPLACE INTO running_seats VALUES (
                    {game.Id}, {place}, {seat.Uid}, {seat.Clock.Main}, {seat.Clock.Periods}, {seat.Clock.Period}, {seat.TakeBacks}, {seat.DrawOffers},
                    {seat.Multiple}, {seat.Counts}, {seat.Judges}, {seat.GamesWon}, {seat.Estimates}, {seat.EstimatedLast}, {seat.LastLine})
                """);
    });

    /// <summary>False when it has been removed before.</summary>
    public bool Remove(long id)
    {
        database.Run($"DELETE FROM running_seats WHERE game = {id}");
        database.Run($"DELETE FROM running_chats WHERE game = {id}");
        return database.Run($"DELETE FROM running_games WHERE id = {id}") > 0;
    }

    public List<RunningGame> All() => database.Query($"SELECT * FROM running_games ORDER BY id", row => new RunningGame
    {
        Id = row.Long("id"),
        RoomId = row.Int("room"),
        Opened = row.Long("opened"),
        Number = row.Int("number"),
        Rule = NetMessage.DecodeProto<GameRule>(row.Bytes("rule"))!,
        Field = NetMessage.DecodeProto<FieldCfg>(row.Bytes("field"))!,
        InviteType = (InviteType)row.Int("invite_type"),
        Champion = row.Long("champion") is not 0 and var champion ? (champion, row.Int("champion_wins")) : null,
        Sgf = row.Text("sgf"),
        Stamp = row.Int("stamp"),
        Knives = [.. row.Bytes("knives").Chunk(3).Select(knife => new Knife(knife[0], (StoneColor)knife[1], knife[2]))],
        IsChoosing = row.Bool("is_choosing"),
        Question = row.Long("asker") is not 0 and var asker ? ((QuestionKind)row.Int("question"), asker) : null,
        Counting = (ENGameEndReason)row.Int("counting"),
        Seats = Seats(row.Long("id")),
    });

    List<RunningSeat> Seats(long game) => database.Query($"SELECT * FROM running_seats WHERE game = {game} ORDER BY place", row => new RunningSeat(
        row.Long("uid"), (row.Double("main"), row.Int("periods"), row.Double("period")), row.Int("take_backs"), row.Int("draw_offers"), row.Int("multiple"),
        row.Int("counts"), row.Int("judges"), row.Int("games_won"))
    {
        Estimates = row.Int("estimates"),
        EstimatedLast = row.Text("estimated"),
        LastLine = row.Long("last_line"),
    });

    static byte[] Bytes(IReadOnlyList<Knife> knives) => [.. knives.SelectMany(knife => new[] { (byte)knife.Move, (byte)knife.Side, (byte)knife.Stones })];
}
