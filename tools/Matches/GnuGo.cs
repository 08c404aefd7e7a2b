using System.Diagnostics;
using System.Globalization;
using System.Text;
using Mochuan.Practice.Engine;
using Mochuan.Rules.Model;

namespace Mochuan.Matches;

/// <summary>GNU Go, spoken to in GTP. One question at a time, each with its whole position; any failure throws.</summary>
public sealed class GnuGo : IDisposable
{
    /// <summary>Where its package puts it; the search path often leaves that folder out.</summary>
    const string Program = "/usr/games/gnugo";

    readonly Process process;
    int size;

    GnuGo()
    {
        string[] arguments = ["--mode", "gtp", "--quiet", "--chinese-rules"];
        process = Process.Start(new ProcessStartInfo(Program, arguments)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // Its error output is discarded, since a full pipe would block it.
        process.BeginErrorReadLine();
    }

    /// <summary>Null when it is not installed.</summary>
    public static GnuGo? Start() => File.Exists(Program) ? new GnuGo() : null;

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

    /// <summary>What it thinks worth playing, the best first.</summary>
    public async Task<IEnumerable<Choice>> BestMoves(StoneColor side) =>
        (await Ask($"top_moves_{Name(side)}")).Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Where((_, index) => index % 2 == 0).Select(vertex => PointOf(vertex, size));

    public Task Play(Move move) => Ask($"play {Name(move.Side)} {(move.IsPass ? "pass" : move.Vertex(size))}");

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

    static Choice PointOf(string vertex, int size) => new(Move.Columns.IndexOf(vertex[0]), size - int.Parse(vertex.AsSpan(1), CultureInfo.InvariantCulture));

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
