namespace Mochuan.Rules.Model;

public sealed partial class ChessData
{
    /// <summary>Packed moves from the server, and who is to move after them. The result is that of the last one.</summary>
    public PutStoneResult PutSequenceRemote(IEnumerable<int> pieces, StoneColor toMove, int cutToRound = 0)
    {
        var result = PutStoneResult.PUTSTONE_SUCCESS;
        setPiece.RevertToRound(cutToRound);
        Regenerate();
        foreach (var piece in pieces)
        {
            ChessUtil.ParseServerSetPiece(piece, out var x, out var y, out var color);
            result = PutStoneRemote(x, y, color);
        }
        setCurrStone(toMove);
        return result;
    }
}
