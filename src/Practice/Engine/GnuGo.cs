using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Mochuan.Practice.Engine;

/// <summary>GNU Go, spoken to in GTP. One question at a time, each with its whole position; any failure throws.</summary>
public sealed class GnuGo : IDisposable
{
    const string Columns = "ABCDEFGHJKLMNOPQRST";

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

    public Task Play(Move move) => Ask($"play {Name(move.Side)} {(move.IsPass ? "pass" : Vertex(move.X, move.Y, size))}");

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
