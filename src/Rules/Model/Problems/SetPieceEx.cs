namespace Mochuan.Rules.Model;

/// <summary>A move that may come next in a problem, with the variation it starts; round 0 is the line's own move.</summary>
public sealed record SetPieceEx(SetPiece setPiece, int branchRound, int branchIndex);
