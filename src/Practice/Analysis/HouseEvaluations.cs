using System.Globalization;

namespace Mochuan.Practice.Analysis;

/// <summary>The engine's quick look at every position of the house's games, taken beforehand so that showing them starts no engine.</summary>
/// <remarks>A line holds a position's key, black's lead and the proposals. When the games change, a test fails and writes the new file.</remarks>
public static class HouseEvaluations
{
    public const string FileName = "HouseEvaluations.tsv";

    static readonly Lazy<Dictionary<long, Evaluation>> All = new(Read);

    public static Evaluation? Find(long position) => All.Value.GetValueOrDefault(position);

    public static string Line(long position, Evaluation evaluation) => string.Join('\t',
    [
        FormattableString.Invariant($"{position:x16}\t{evaluation.BlackLead}"),
        .. from proposal in evaluation.Proposals
           let move = proposal.Line[0]
           select FormattableString.Invariant($"{move.X} {move.Y} {move.Side:D} {proposal.Lack}"),
    ]);

    static Dictionary<long, Evaluation> Read()
    {
        Dictionary<long, Evaluation> found = [];
        using var file = new StreamReader(typeof(HouseEvaluations).Assembly.GetManifestResourceStream(FileName)!);
        while (file.ReadLine()?.Split('\t') is [var position, var lead, .. var proposals])
            found[Convert.ToInt64(position, 16)] = new Evaluation(Number(lead), Array.ConvertAll(proposals, ReadProposal));
        return found;
    }

    static Proposal ReadProposal(string text)
    {
        var numbers = Array.ConvertAll(text.Split(' '), Number);
        return new Proposal([new Move((int)numbers[0], (int)numbers[1], (StoneColor)(int)numbers[2])], numbers[3]);
    }

    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
