namespace Mochuan.Rules.Model;

public sealed partial class ChessData
{
    const int FewComments = 10;

    /// <summary>Whether so many of the moves shown are commented that the record is a commentary.</summary>
    public bool GetJieshuo() => setPiece.GetSetPieceSequence().Count(piece => piece.comment != "") > FewComments;
}
