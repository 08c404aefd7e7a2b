namespace Mochuan.Practice.Analysis;

/// <summary>The engine's judgement of every position of the house's games, taken beforehand so that showing them starts no engine.</summary>
/// <remarks>
/// A line holds a position's key, its standing (black's lead and chances) and its candidates: standing, visits, the first side, and the points of
/// the moves as two letters each. When the games change, a test fails and writes the new file; with an empty one in place, all is judged anew.
/// </remarks>
public static class HouseEvaluations
{
    public const string FileName = "HouseEvaluations.tsv";

    static readonly Lazy<Dictionary<long, Evaluation>> All = new(Read);

    public static Evaluation? Find(long position) => All.Value.GetValueOrDefault(position);

    public static string Line(long position, Evaluation evaluation) => string.Join('\t',
    [
        $"{position:x16}", Text(evaluation.Standing),
        .. evaluation.Candidates.Take(Candidate.Most).Select(choice =>
            $"{Text(choice.Standing)} {choice.Visits} {choice.Move.Side:D} {string.Concat(choice.Line.Select(move => CSGF.Point(move.X, move.Y)))}"),
    ]);

    static Dictionary<long, Evaluation> Read()
    {
        Dictionary<long, Evaluation> found = [];
        using var file = new StreamReader(typeof(HouseEvaluations).Assembly.GetManifestResourceStream(FileName)!);
        while (file.ReadLine()?.Split('\t') is [var position, var standing, .. var candidates])
            found[Convert.ToInt64(position, 16)] = new Evaluation(ReadStanding(standing.Split(' ')), Array.ConvertAll(candidates, ReadCandidate)) { Looks = int.MaxValue };
        return found;
    }

    static Candidate ReadCandidate(string text)
    {
        var words = text.Split(' ');
        var side = (StoneColor)int.Parse(words[3], CultureInfo.InvariantCulture);
        var line = words[4].Chunk(2).Select((point, index) => new Move(point[0] - 'a', point[1] - 'a', index % 2 == 0 ? side : ChessUtil.GetOpponentStone(side)));
        return new Candidate([.. line], ReadStanding(words), int.Parse(words[2], CultureInfo.InvariantCulture));
    }

    static string Text(Standing standing) => FormattableString.Invariant($"{standing.BlackLead} {standing.BlackRate}");

    static Standing ReadStanding(string[] words) => new(double.Parse(words[0], CultureInfo.InvariantCulture), double.Parse(words[1], CultureInfo.InvariantCulture));
}
