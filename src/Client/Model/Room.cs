namespace Mochuan.Client.Model;

/// <summary>A game with its record. The room kinds say what may be done with it.</summary>
public class Room
{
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
