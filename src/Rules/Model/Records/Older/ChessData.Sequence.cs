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

    /// <summary>Takes a line from a server: the main line for round 0, which is then shown to its end, otherwise a variation.</summary>
    public void fromProto(proto.SetPieceBranch message)
    {
        var line = new SetPieceBranch();
        line.fromProto(message);
        if (message.start_round == 0)
        {
            setPiece.mainBranch = line;
            SwitchToBranch(0, 0);
        }
        else if (!AddBranch(message.start_round ?? -1, line))
            Log.Error($"A variation from the server starts outside the record, at {message.start_round}");
    }
}
