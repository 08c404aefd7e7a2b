using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Mochuan.Practice.Engine;

/// <summary>GNU Go, spoken to in GTP. One question at a time, each with its whole position; any failure throws.</summary>
public sealed class GnuGo : IDisposable
{
    const string Columns = "ABCDEFGHJKLMNOPQRST";

    /// <summary>From this much territory on a point counts as owned; a dead stone is worth its point and itself.</summary>
    const double Owned = 0.4, Dead = 1.2;

    /// <summary>The least value that it gives a move from its book of openings.</summary>
    const double BookValue = 73;

    /// <summary>Where packages put it that the search path of a desktop often leaves out.</summary>
    static readonly string[] UsualFolders = ["/usr/games", "/usr/local/bin", "/opt/homebrew/bin"];

    readonly Process process;
    int size;

    public GnuGo(string program)
    {
        string[] arguments = ["--mode", "gtp", "--quiet", "--chinese-rules"];
        process = Process.Start(new ProcessStartInfo(program, arguments)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // Its error output is discarded, since a full pipe would block it.
        process.BeginErrorReadLine();
    }

    public bool IsAlive => !process.HasExited;

    public static bool IsInstalled => Find() is not null;

    /// <summary>Null when it is not installed.</summary>
    public static GnuGo? Start() => Find() is { } program ? new GnuGo(program) : null;

    static string? Find() => (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator)
        .Where(Path.IsPathRooted)
        .Concat(UsualFolders)
        .Select(folder => Path.Combine(folder, OperatingSystem.IsWindows() ? "gnugo.exe" : "gnugo"))
        .FirstOrDefault(File.Exists);

    /// <param name="seed">Decides between moves of like worth.</param>
    public async Task<Choice> Choose(GameLine line, int level, int seed)
    {
        await SetUp(line, seed);
        await Ask($"level {level}");
        var answer = (await Ask($"genmove {Name(line.ToMove)}")).Trim().ToUpperInvariant();
        return answer switch
        {
            "PASS" => Choice.Pass,
            "RESIGN" => Choice.Resign,
            _ => PointOf(answer, size),
        };
    }

    /// <summary>Evaluates the position that has been set up; the board stays as it is.</summary>
    public async Task<Evaluation> Evaluate(StoneColor toMove, int level)
    {
        await Ask($"level {level}");
        await Ask($"reg_genmove {Name(toMove)}");
        var moves = Words(await Ask("top_moves")).Chunk(2).Select(pair => (Point: PointOf(pair[0], size), Value: Number(pair[1]))).ToList();
        // "W+3.5 (upper bound: 9.0, lower: -2.0)", as white's lead. Groups in the balance go to the side that is to move.
        var score = Words(await Ask("estimate_score"));
        var whiteLead = Number((toMove == StoneColor.SC_WHITE ? score[^3] : score[^1]).TrimEnd(',', ')'));

        // Moves from its book of openings have a fixed value that is no number of points: they are set just above the others.
        var bestPlain = moves.Where(move => !IsFromBook(move.Value)).Select(move => move.Value).DefaultIfEmpty().Max();
        var worths = moves.ConvertAll(move => IsFromBook(move.Value) ? Math.Min(move.Value, bestPlain + move.Value - BookValue) : move.Value);
        return new Evaluation(
            0 - whiteLead,
            [.. moves.Zip(worths, (move, worth) => new Proposal([new(move.Point.X, move.Point.Y, toMove)], Math.Round(worths.Max() - worth, 2)))]);

        static bool IsFromBook(double value) => value is >= BookValue and < BookValue + 3;
    }

    public Task Play(Move move) => Ask($"play {Name(move.Side)} {(move.IsPass ? "pass" : Vertex(move.X, move.Y, size))}");

    public Task TakeBack(int moves) => Ask($"gg-undo {moves}");

    /// <param name="seed">Analyses leave it as it is, so that a position always gets the same answer.</param>
    public async Task SetUp(GameLine line, int seed = 1)
    {
        size = line.Size;
        await Ask($"boardsize {size}");
        await Ask("clear_board");
        await Ask($"set_random_seed {seed}");
        await Ask(Invariant($"komi {line.Komi}"));
        foreach (var move in line.SetUp.Concat(line.Moves))
            await Play(move);
    }

    public async Task<Judgement> Judge(string position, int boardSize, bool isOver)
    {
        await Ask("level 1");
        await Ask($"boardsize {boardSize}");
        await Ask("clear_board");
        for (var y = 0; y < boardSize; y++)
            for (var x = 0; x < boardSize; x++)
                if (position[Sketch.Point(x, y)] is var stone && stone != '0')
                    await Ask($"play {(stone == '1' ? "black" : "white")} {Vertex(x, y, boardSize)}");

        var judgement = Judgement.Of(position, await Influence(position, boardSize), boardSize);
        // Players may pass on a board that is wide open.
        if (judgement.Neutral > 2 * boardSize)
            return judgement;
        var owners = isOver ? await FinalStatus(position, boardSize) : judgement.Owners;
        // The engine takes points for neutral where a side would have to answer a move.
        return Judgement.Of(position, SimpleJudge.Enclose(owners, boardSize), boardSize);
    }

    /// <summary>The owners by the engine's influence estimate for both sides; quick at any stage of a game.</summary>
    async Task<string> Influence(string position, int boardSize)
    {
        var forBlack = Numbers(await Ask("initial_influence black territory_value"));
        var forWhite = Numbers(await Ask("initial_influence white territory_value"));
        var owners = new StringBuilder().Append('0', BoardSize.BS_CELLS_MAX);
        for (var y = 0; y < boardSize; y++)
            for (var x = 0; x < boardSize; x++)
            {
                var white = (forBlack[y * boardSize + x] + forWhite[y * boardSize + x]) / 2;
                var stone = position[Sketch.Point(x, y)];
                owners[Sketch.Point(x, y)] = stone != '0' && Math.Abs(white) < Dead ? stone : white > Owned ? '2' : white < -Owned ? '1' : '0';
            }
        return owners.ToString();
    }

    /// <summary>Has the engine read out which stones are dead: reliable at the end of a game, far too slow before.</summary>
    async Task<string> FinalStatus(string position, int boardSize)
    {
        var owners = new StringBuilder(position);
        foreach (var (status, owner) in new[] { ("black_territory", '1'), ("white_territory", '2'), ("dead", ' ') })
            foreach (var point in Words(await Ask($"final_status_list {status}")).Select(vertex => PointOf(vertex, boardSize)))
            {
                var index = Sketch.Point(point.X, point.Y);
                owners[index] = owner != ' ' ? owner : position[index] == '1' ? '2' : '1';
            }
        return owners.ToString();
    }

    static string[] Words(string answer) => answer.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    static double Number(string word) => double.Parse(word, CultureInfo.InvariantCulture);

    static double[] Numbers(string grid) => Array.ConvertAll(Words(grid), Number);

    static Choice PointOf(string vertex, int size) => new(Columns.IndexOf(vertex[0]), size - int.Parse(vertex.AsSpan(1), CultureInfo.InvariantCulture));

    /// <summary>Columns without the letter I, rows from the bottom.</summary>
    public static string Vertex(int x, int y, int size) => Invariant($"{Columns[x]}{size - y}");

    static string Name(StoneColor side) => side == StoneColor.SC_BLACK ? "black" : "white";

    static string Invariant(FormattableString text) => FormattableString.Invariant(text);

    public async Task<string> Ask(string command)
    {
        await process.StandardInput.WriteLineAsync(command);
        await process.StandardInput.FlushAsync();
        var answer = new StringBuilder();
        while (await process.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.Length > 0)
                answer.AppendLine(line);
            else if (answer.Length > 0)
                return answer[0] == '=' ? answer.ToString(1, answer.Length - 1) : throw new InvalidDataException($"{command}: {answer}");
        }
        throw new IOException("The engine has ended");
    }

    public void Dispose()
    {
        if (!process.HasExited)
            process.Kill(entireProcessTree: true);
        process.Dispose();
    }
}
