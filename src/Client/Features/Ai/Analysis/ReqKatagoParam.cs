namespace Mochuan.Client.Features.Ai;

/// <summary>A position for the AI.</summary>
/// <param name="pieces">The record up to it, as SGF. Also the key of its analysis.</param>
/// <param name="komi">In hundredths, as the rule has it.</param>
/// <param name="currentclolor">Who is to move: 1 black, 2 white, or <see cref="NoColor"/>.</param>
public sealed partial record ReqKatagoParam(string pieces, int boardsize, float komi, int currentclolor)
{
    /// <summary>The user has yet to say who is to move.</summary>
    public const int NoColor = -1;

    /// <summary>The kinds of record whose own recommendations pay for an analysis.</summary>
    public const int Review = 1, CoachReview = 2, RunningGame = 3;

    public pos_judge_svr.SceneType scene { get; init; }

    public long qipuId { get; init; }

    public int chessbookType { get; init; }

    /// <summary>The stones, where the page has them.</summary>
    public BoardData? Board { get; init; }

    /// <summary>The position that a record shows, or the one after an earlier move of its line.</summary>
    /// <param name="setUpAsMoves">For the stones of a photo, which the AI takes only as moves by turns.</param>
    public static ReqKatagoParam CreateOrleneParm(ChessData record, GameRule rule, int? moves = null, bool setUpAsMoves = false)
    {
        var shown = record.setPiece.GetSetPieceSequence();
        var toMove = shown.ElementAtOrDefault(moves ?? shown.size)?.side ?? record.board.currStone;
        var line = new ChessData();
        line.Init(record.board.size, rule.handicap, record.setPiece.initBranch, rule.komi, rule.chessRule);
        foreach (var move in shown.Take(moves ?? record.setPiece.GetLastViewRound()))
            line.PutStone(move.x, move.y, move.side);
        if (setUpAsMoves && line.setPiece.mainBranch.empty)
            line.setCurrStone(toMove);

        var game = new Game { rule = rule };
        var sgf = setUpAsMoves ? CSGF.ChessData2SGF_UTF8_Orlen(line, game, needStopPiece: false) : CSGF.ChessData2SGF_UTF8(line, game, needStopPiece: false);
        // The AI answers for the colour whose turn the record leaves, so the other one passes.
        if (toMove == ChessUtil.GetOpponentStone(line.currStone))
        {
            sgf = sgf[..^1] + (toMove == StoneColor.SC_WHITE ? ";B[tt])" : ";W[tt])");
            line.SkipRound();
        }
        // With the day in its key, an analysis that was paid for would be lost overnight.
        return new(Date().Replace(sgf, ""), record.board.size, rule.komi, (int)toMove) { Board = line.board };
    }

    /// <summary>Whether a move can be the answer to this position.</summary>
    public bool Allows(SetPiece move) => (int)move.side == currentclolor && Board?.CanMoveAt(move.x, move.y) != false;

    [GeneratedRegex(@"DT\[[^\]]*\]")]
    private static partial Regex Date();
}
