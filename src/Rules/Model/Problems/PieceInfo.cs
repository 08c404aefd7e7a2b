namespace Mochuan.Rules.Model;

/// <summary>A move in the drawing of a problem tree: its column (x) and row (y) there, its line, and its round in that line.</summary>
public sealed record PieceInfo(SetPiece setpiece, BranchPath path, int viewround);
