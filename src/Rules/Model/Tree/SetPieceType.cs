namespace Mochuan.Rules.Model;

/// <summary>What a move is annotated as.</summary>
public enum SetPieceType
{
    SPT_NORMAL = 0,
    SPT_BM = 1,
    SPT_PASS = 2,
}
