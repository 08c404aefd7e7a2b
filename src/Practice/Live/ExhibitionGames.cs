namespace Mochuan.Practice.Live;

/// <summary>The programme of a few boards on which house players are always to be watched. It repeats the kinds and lengths of recorded games.</summary>
/// <remarks>The games themselves are new wherever <see cref="NewGames"/> has one.</remarks>
public sealed class ExhibitionGames(PracticeContext practice)
{
    /// <summary>The last two boards have the fly-cutter games, so that one of them always takes stakes.</summary>
    const int PlainBoards = 8, FlyCutterBoards = 2, Boards = PlainBoards + FlyCutterBoards;

    /// <summary>Shows the recorded games, which the engine has judged beforehand.</summary>
    public const int CommentedBoard = 0;

    const double SecondsForResult = 60;

    readonly Lazy<PlayedGame[]> program = new(() => [.. HouseGames.Read(practice)]);
    readonly Lazy<PlayedGame[]> flyCutterProgram = new(() => [.. HouseGames.ReadFlyCutter(practice)]);

    /// <summary>What is on each board at this moment.</summary>
    public IEnumerable<ShownGame> At(DateTimeOffset now) => Enumerable.Range(0, Boards).Select(board => Show(board, now));

    /// <summary>The games that begin within the next hours, in order.</summary>
    public IEnumerable<(DateTimeOffset Begins, PlayedGame Game)> After(DateTimeOffset now, TimeSpan span) => Enumerable.Range(0, Boards)
        .SelectMany(board => Following(board, now).TakeWhile(next => next.Begins < now + span))
        .OrderBy(next => next.Begins);

    static double Length(PlayedGame game) => game.MoveCount * ReplayBroadcast.SecondsPerMove + SecondsForResult;

    PlayedGame[] Program(int board) => (board >= PlainBoards ? flyCutterProgram : program).Value;

    /// <summary>Boards of a kind run through the same program, each at another place of it.</summary>
    (int Index, DateTimeOffset Begins) Current(int board, DateTimeOffset now)
    {
        // In whole seconds: a game is known by its beginning, whenever that is asked for.
        var gone = Math.Floor((now - DateTimeOffset.UnixEpoch).TotalSeconds);
        var seconds = Program(board).Sum(Length);
        var inside = (gone + Math.Floor(seconds * board / (board < PlainBoards ? PlainBoards : FlyCutterBoards))) % seconds;
        var index = 0;
        for (; inside >= Length(Program(board)[index]); index++)
            inside -= Length(Program(board)[index]);
        return (index, DateTimeOffset.UnixEpoch.AddSeconds(gone - inside));
    }

    IEnumerable<(DateTimeOffset Begins, PlayedGame Game)> Following(int board, DateTimeOffset now)
    {
        var (index, begins) = Current(board, now);
        while (true)
        {
            begins = begins.AddSeconds(Length(Program(board)[index]));
            index = (index + 1) % Program(board).Length;
            yield return (begins, Plan(board, index, begins));
        }
    }

    ShownGame Show(int board, DateTimeOffset now)
    {
        var (index, begins) = Current(board, now);
        return new ShownGame(board, Plan(board, index, begins), begins);
    }

    /// <summary>Other players each time, of all grades.</summary>
    PlayedGame Plan(int board, int index, DateTimeOffset begins)
    {
        var game = Program(board)[index];
        if (board == CommentedBoard)
            return game;
        var (black, white) = HousePlayers.Pair(begins.ToUnixTimeSeconds() / 60 + board);
        return game with { Black = black, White = white, BlackGrade = practice.Accounts[black].Grade, WhiteGrade = practice.Accounts[white].Grade };
    }
}
