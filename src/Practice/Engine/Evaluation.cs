namespace Mochuan.Practice.Engine;

/// <summary>What the engine says about one position.</summary>
/// <param name="BlackLead">Its estimate in points. It favours whoever moved last by half a move.</param>
/// <param name="Proposals">Best first; none when nothing is left to play.</param>
public sealed record Evaluation(double BlackLead, IReadOnlyList<Proposal> Proposals);
