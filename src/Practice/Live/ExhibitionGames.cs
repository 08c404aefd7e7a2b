namespace Mochuan.Practice.Live;

/// <summary>Plays the recorded games of the house players over and over on a few boards, so that there is always something to watch.</summary>
public sealed class ExhibitionGames(PracticeContext practice)
{
    const int Boards = 8;
    const double SecondsForResult = 60;

    readonly Lazy<PlayedGame[]> program = new(() => [.. HouseGames.Read(practice)]);

    double ProgramSeconds => program.Value.Sum(Length);

    /// <summary>What is on each board at this moment.</summary>
    public IEnumerable<ShownGame> At(DateTimeOffset now) => Enumerable.Range(0, Boards).Select(board => Show(board, now));

    /// <summary>The games that begin within the next hours, in order.</summary>
    public IEnumerable<(DateTimeOffset Begins, PlayedGame Game)> After(DateTimeOffset now, TimeSpan span) => Enumerable.Range(0, Boards)
        .SelectMany(board => Following(board, now).TakeWhile(next => next.Begins < now + span))
        .OrderBy(next => next.Begins);

    static double Length(PlayedGame game) => game.MoveCount * ReplayBroadcast.SecondsPerMove + SecondsForResult;

    /// <summary>All boards run through the same program, each at another place of it.</summary>
    (int Index, DateTimeOffset Begins) Current(int board, DateTimeOffset now)
    {
        // In whole seconds: a game is known by its beginning, whenever that is asked for.
        var gone = Math.Floor((now - DateTimeOffset.UnixEpoch).TotalSeconds);
        var inside = (gone + Math.Floor(ProgramSeconds * board / Boards)) % ProgramSeconds;
        var index = 0;
        for (; inside >= Length(program.Value[index]); index++)
            inside -= Length(program.Value[index]);
        return (index, DateTimeOffset.UnixEpoch.AddSeconds(gone - inside));
    }

    IEnumerable<(DateTimeOffset Begins, PlayedGame Game)> Following(int board, DateTimeOffset now)
    {
        var (index, begins) = Current(board, now);
        while (true)
        {
            begins = begins.AddSeconds(Length(program.Value[index]));
            index = (index + 1) % program.Value.Length;
            yield return (begins, program.Value[index]);
        }
    }

    ShownGame Show(int board, DateTimeOffset now)
    {
        var (index, begins) = Current(board, now);
        return new ShownGame(board, program.Value[index], begins);
    }
}
