namespace Mochuan.Online;

/// <summary>A room that no server knows of: it keeps a record untouched and works on a copy, on which moves may be tried.</summary>
public abstract partial class LocalRoom : Room
{
    public ChessData baseChessData { get; private set; } = new();

    public override void reset()
    {
        base.reset();
        baseChessData = new();
    }

    /// <summary>Opens a record.</summary>
    public void SetChessbookData(Game game, ChessData record)
    {
        gameInfo = game;
        record.Clone(baseChessData);
        record.Clone(chessData);
        boardOp = new() { active = true, startRound = record.setPiece.viewRound };
    }

    /// <summary>Takes a copy of another room; from the source, of its game as played rather than of what a replay shows.</summary>
    public void fromRoom(Room source, bool fromSource = false)
    {
        no = source.no;
        var status = source.GetBoardOpStatus() with { active = true };
        SetChessbookData(source.gameInfo.Clone(), source.GetChessDataRemote(fromSource && source.isReplaying));
        boardOp = status;
    }

    public override bool ForwardLocal(int n) => chessData.Forward(n);
    public override bool BackwardLocal(int n) => chessData.Backward(n);

    public override PutStoneResult PutStoneLocal(int x, int y) => TryStone(x, y, baseChessData);
}
