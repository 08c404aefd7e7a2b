namespace Mochuan.Practice.Engine;

/// <summary>What the engine says about one position.</summary>
/// <param name="Candidates">Best first; none when nothing is left to play.</param>
public sealed record Evaluation(Standing Standing, IReadOnlyList<Candidate> Candidates)
{
    /// <summary>How many positions it was to look at for that.</summary>
    public int Looks { get; init; }
}
