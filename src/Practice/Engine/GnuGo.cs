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

    /// <summary>Where packages put it that the search path of a desktop often leaves out.</summary>
    static readonly string[] usualFolders = ["/usr/games", "/usr/local/bin", "/opt/homebrew/bin"];

    readonly Process process;

    public GnuGo(string program)
    {
        string[] arguments = ["--mode", "gtp", "--quiet", "--chinese-rules"];
        process = Process.Start(new ProcessStartInfo(program, arguments)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // Nobody reads its complaints, and a full pipe would stop it.
        process.BeginErrorReadLine();
    }

    public bool IsAlive => !process.HasExited;

    public static bool IsInstalled => Find() is not null;

    /// <summary>Null when it is not installed.</summary>
    public static GnuGo? Start() => Find() is { } program ? new GnuGo(program) : null;

    static string? Find() => (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator)
        .Where(Path.IsPathRooted)
        .Concat(usualFolders)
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
            _ => new Choice(Columns.IndexOf(answer[0]), line.Size - int.Parse(answer.AsSpan(1), CultureInfo.InvariantCulture)),
        };
    }

    async Task SetUp(GameLine line, int seed)
    {
        await Ask($"boardsize {line.Size}");
        await Ask("clear_board");
        await Ask($"set_random_seed {seed}");
        await Ask(Invariant($"komi {line.Komi}"));
        foreach (var move in line.SetUp.Concat(line.Moves))
            await Ask(Play(move, line.Size));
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
        return isOver && judgement.Neutral <= 2 * boardSize ? Judgement.Of(position, await FinalStatus(position, boardSize), boardSize) : judgement;
    }

    /// <summary>Quick at any time: who has the say where, as seen by either side.</summary>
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

    /// <summary>Plays dead and alive out in its head: thorough at the end of a game, endless before.</summary>
    async Task<string> FinalStatus(string position, int boardSize)
    {
        var owners = new StringBuilder(position);
        foreach (var (status, owner) in new[] { ("black_territory", '1'), ("white_territory", '2'), ("dead", ' ') })
            foreach (var point in (await Ask($"final_status_list {status}")).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            {
                var index = Sketch.Point(Columns.IndexOf(point[0]), boardSize - int.Parse(point.AsSpan(1), CultureInfo.InvariantCulture));
                owners[index] = owner != ' ' ? owner : position[index] == '1' ? '2' : '1';
            }
        return owners.ToString();
    }

    static double[] Numbers(string grid) =>
        [.. grid.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(number => double.Parse(number, CultureInfo.InvariantCulture))];

    static string Play(Move move, int size) => $"play {Name(move.Side)} {(move.IsPass ? "pass" : Vertex(move.X, move.Y, size))}";

    static string Vertex(int x, int y, int size) => Invariant($"{Columns[x]}{size - y}");

    static string Name(StoneColor side) => side == StoneColor.SC_BLACK ? "black" : "white";

    static string Invariant(FormattableString text) => FormattableString.Invariant(text);

    async Task<string> Ask(string command)
    {
        await process.StandardInput.WriteLineAsync(command);
        await process.StandardInput.FlushAsync();
        var answer = new StringBuilder();
        while (await process.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.Length > 0)
                answer.AppendLine(line);
            else if (answer.Length > 0)
                return answer[0] == '=' ? answer.ToString(1, answer.Length - 1) : throw new IOException($"{command}: {answer}");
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
