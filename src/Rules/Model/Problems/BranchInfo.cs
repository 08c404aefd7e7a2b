namespace Mochuan.Rules.Model;

/// <summary>One step of a path through a problem tree: the variation with that index at that round.</summary>
public readonly record struct BranchInfo(int branchRound, int branchIndex);
