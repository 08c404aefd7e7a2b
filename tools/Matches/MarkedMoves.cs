using System.Globalization;
using Mochuan.Practice.Analysis;
using Mochuan.Practice.Engine;
using Mochuan.Practice.Engine.Net;

namespace Mochuan.Matches;

/// <summary>Positions in which the engine was wrong once. Each record's last position has its mistake marked with A, and a better move with B.</summary>
static class MarkedMoves
{
    public static bool AreIn(string path) => File.ReadAllText(path) is var text && text.Contains(":A]") && text.Contains(":B]");

    public static string Compare(string path, int visits)
    {
        var text = File.ReadAllText(path);
        var line = GameLine.Read(text)!;
        var candidates = Analyst.Search(new NetReader(GoNet.TrainedFor(line.Size), line.Size, most: 2), line, [line.Moves.Count], visits)[0].Candidates;
        var (mistake, right) = (Marked('A'), Marked('B'));
        var result = candidates is not [{ Move: var best }, ..] ? "passes" : best == right ? "right" : best == mistake ? "wrong" : "another move";
        var shown = candidates.Where((candidate, rank) => rank < 3 || candidate.Move == right).Select(Describe);
        return $"{Path.GetFileNameWithoutExtension(path),-20} {result,-12} {string.Join(", ", shown)}";

        Move Marked(char letter)
        {
            var at = text.IndexOf($":{letter}]", StringComparison.Ordinal);
            return new Move(text[at - 2] - 'a', text[at - 1] - 'a', line.ToMove);
        }

        string Describe(Candidate candidate) => string.Create(CultureInfo.InvariantCulture,
            $"{candidate.Move.Vertex(line.Size)}{(candidate.Move == right ? " (right)" : "")} {100 * candidate.WinRate:F0} % {candidate.Lead:F1} {candidate.Visits}");
    }
}
