namespace Mochuan.Rules.Model;

/// <summary>A game with its record.</summary>
public partial class Room
{
    /// <summary>What it takes to draw a board: its cells by row and column, the move that is number 1, and the next move's number.</summary>
    public readonly record struct SliceInfo(
        BoardCell[,] pCells, List<SetPiece> takencells, StoneColor currStone, int linesNum, int startRound, int lastRound);

    public virtual int no { get; set; }

    /// <summary>The game's rule, players, clocks and result.</summary>
    public Game gameInfo { get; set; } = new();

    protected ChessData chessData { get; private set; } = new();
    protected BoardOpStatus boardOp { get; set; } = new();

    public virtual bool isPlaying => false;
    public virtual bool isReplaying => false;

    /// <summary>The record in use: the position that the room's board shows.</summary>
    public ChessData GetChessData() => chessData;

    /// <summary>The record that the server's moves go to; those from the source to the game as played, where that is kept apart.</summary>
    public virtual ChessData GetChessDataRemote(bool fromSource) => chessData;

    public BoardOpStatus GetBoardOpStatus() => boardOp;

    /// <summary>The board as the servers read it.</summary>
    public string GetBoardPieces() => chessData.board.GetPieces();

    /// <summary>A stone of the user's.</summary>
    public virtual PutStoneResult PutStoneLocal(int x, int y) => PutStoneResult.PUTSTONE_INVALID;

    /// <summary>Steps n moves on; 0 goes to the end. True when the view moved.</summary>
    public virtual bool ForwardLocal(int n) => false;

    /// <summary>Steps n moves back; 0 goes to the start of the line. True when the view moved.</summary>
    public virtual bool BackwardLocal(int n) => false;

    /// <summary>Makes another record the moves that this room shows, as one line.</summary>
    public virtual void CopyShownTo(ChessData target) => chessData.CopyMergedTo(target, chessData.setPiece.viewRound);

    /// <summary>Back to an empty room.</summary>
    public virtual void reset() => (no, gameInfo, chessData, boardOp) = (0, new(), new(), new());
}
