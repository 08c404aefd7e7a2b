namespace Mochuan.Practice.Engine;

/// <summary>A move that the engine has weighed.</summary>
/// <param name="Line">The move, and as much as the engine was asked about what follows.</param>
/// <param name="Lack">How many points it is worth less than the best move.</param>
public sealed record Proposal(IReadOnlyList<Move> Line, double Lack);
