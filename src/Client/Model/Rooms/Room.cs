namespace Mochuan.Client.Model;

/// <summary>A game with its record. The room kinds say what may be done with it.</summary>
public class Room
{
    /// <summary>What it takes to draw a board: its cells by row and column, the move that is number 1, and the next move's number.</summary>
    public readonly record struct SliceInfo(
        BoardCell[,] pCells, List<SetPiece> takencells, StoneColor currStone, int linesNum, int startRound, int lastRound);

    public int no { get; set; }

    /// <summary>The game's rule, players and result.</summary>
    public Game gameInfo { get; set; } = new();

    /// <summary>The record in use: the position that the room's board shows.</summary>
    public ChessData chessData { get; protected set; } = new();

    /// <summary>Back to an empty room.</summary>
    public virtual void reset()
    {
        no = 0;
        gameInfo = new();
        chessData = new();
    }

    /// <summary>Steps n moves on; 0 goes to the end.</summary>
    public virtual void ForwardLocal(int n) => chessData.Forward(n);

    /// <summary>Steps n moves back; 0 goes to the start of the line.</summary>
    public virtual void BackwardLocal(int n) => chessData.Backward(n);

    /// <summary>Shows the moves before a round; a round below 1 is the end.</summary>
    public virtual void GoTORound(int round) => chessData.GotoRound(round);

    /// <summary>Makes another record the moves that this room shows, as one line.</summary>
    public virtual void CopyShownTo(ChessData target) => chessData.CopyMergedTo(target, chessData.setPiece.viewRound);

    /// <summary>An empty record under the game's rule.</summary>
    protected void InitChessData()
    {
        var rule = gameInfo.rule;
        chessData.Init(rule.boardSize, rule.handicap, rule.initPieces, rule.komi, rule.chessRule);
    }

    /// <summary>The board as the servers read it.</summary>
    public string GetBoardPieces() => chessData.board.GetPieces();
}
