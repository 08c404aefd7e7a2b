/*
 * Writes the state of the vote room to three tables and reads it back. The table vote_room has a
 * single row, which the constructor creates and Save updates in place. Votes and boxes come in
 * through Add and Put and stay until ForgetVotes and ForgetBoxes empty their tables. The order of
 * the choices is part of the state, because a vote names its choice by number.
 */
using vote_svr;
using Box = Mochuan.Practice.Guess.VoteBook.Box;
using Phase = Mochuan.Practice.Guess.VoteBroadcast.Phase;

namespace Mochuan.Practice.Guess;

/// <summary>What the vote room keeps over a restart: the question, the votes on it and the boxes of the field.</summary>
public sealed class VoteStore
{
    readonly Database database;

    public VoteStore(Database database, DateTimeOffset now)
    {
        this.database = database;
        database.Define("vote room", """
            CREATE TABLE vote_room (
                id INTEGER PRIMARY KEY, opened INTEGER, fields INTEGER, rounds INTEGER, number INTEGER, phase INTEGER, game INTEGER, choices TEXT);
            CREATE TABLE votes (uid INTEGER, choice INTEGER, tickets INTEGER, nickname TEXT, global_name TEXT);
            CREATE TABLE vote_boxes (uid INTEGER PRIMARY KEY, coins INTEGER, spent INTEGER, wins INTEGER, streak INTEGER, level INTEGER)
            """);
        // Takes effect on the first start; later the row exists and keeps its opened time, which
        // is why Opened is read back instead of taken from now. The other columns stay NULL until
        // Save fills them.
        database.Run($"INSERT OR IGNORE INTO vote_room (id, opened) VALUES (1, {now.ToUnixTimeSeconds()})");
        Opened = database.Number($"SELECT opened FROM vote_room");
    }

    /// <summary>In Unix seconds. Watchers know the room by it.</summary>
    public long Opened { get; }

    public (int Fields, int Rounds, int Number, Phase Phase) Progress => database
        .Query($"SELECT * FROM vote_room", row => (row.Int("fields"), row.Int("rounds"), row.Int("number"), (Phase)row.Int("phase"))).Single();

    public IEnumerable<(long Uid, Box Box)> Boxes => database.Query($"SELECT * FROM vote_boxes", row =>
        (row.Long("uid"), new Box(row.Long("coins"), row.Long("spent"), row.Int("wins"), row.Int("streak"), row.Int("level"))));

    public IEnumerable<UserVoteItem> Votes => database.Query($"SELECT * FROM votes ORDER BY rowid", row => new UserVoteItem
    {
        uid = row.Long("uid"),
        choice = row.Int("choice"),
        ticket = row.Long("tickets"),
        nickname = row.Text("nickname"),
        englishname = row.Text("global_name"),
    });

    /// <summary>Null when there was none, or when its game is not known any more.</summary>
    public VoteQuestion? Question(PracticeContext practice)
    {
        var (game, choices) = database.Query($"SELECT * FROM vote_room", row => (row.Long("game"), row.Text("choices"))).Single();
        // The choices are sorted back into their saved order. With "72 60 88" saved, the move
        // named 60 has index 1 and so becomes choice 2. A move missing from the text would get -1
        // and come first.
        return VoteQuestion.Find(practice, game) is not { } question ? null : question with
        {
            Choices = [.. question.Choices.OrderBy(move => Array.IndexOf(choices.Split(' '), Name(move)))],
        };
    }

    /// <summary>
    /// Needs no WHERE, as the table has one row; opened is left as it was.
    /// </summary>
    public void Save(int fields, int rounds, int number, Phase phase, VoteQuestion question)
    {
        var choices = string.Join(' ', question.Choices.Select(Name));
        database.Run($"""
            UPDATE vote_room SET fields = {fields}, rounds = {rounds}, number = {number}, phase = {phase},
                game = {question.Game.Id}, choices = {choices}
            """);
    }

    /// <summary>
    /// Values go in by position, so they must follow the order of the columns in the table.
    /// </summary>
    public void Add(UserVoteItem vote) =>
        database.Run($"INSERT INTO votes VALUES ({vote.uid}, {vote.choice}, {vote.ticket}, {vote.nickname}, {vote.englishname})");

    public void ForgetVotes() => database.Run($"DELETE FROM votes");

    /// <summary>
    /// The uid is the primary key, so a player's new box replaces the old one.
    /// </summary>
    public void Put(long uid, Box box) =>
        database.Run($"REPLACE INTO vote_boxes VALUES ({uid}, {box.Coins}, {box.Spent}, {box.Wins}, {box.Streak}, {box.Level})");

    public void ForgetBoxes() => database.Run($"DELETE FROM vote_boxes");

    /// <summary>
    /// Save and Question must name moves alike, or the saved order could not be found again. The
    /// name holds no space, which separates the moves.
    /// </summary>
    static string Name(Move move) => Grid.Point(move.X, move.Y).ToString(CultureInfo.InvariantCulture);
}
