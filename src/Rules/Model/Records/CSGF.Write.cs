namespace Mochuan.Rules.Model;

public static partial class CSGF
{
    const string WriterMark = "AP[GNU Go:3.8]";

    /// <summary>The record with its variations, or the game as the variation shown has it. Points have their column first.</summary>
    /// <param name="needStopPiece">Write a pass between two moves of one colour.</param>
    public static string ChessData2SGF_UTF8(ChessData chess, Game game, bool needStopPiece) =>
        Write(chess, game, needStopPiece, Stones(chess.setPiece.initBranch));

    /// <summary>The record for the AI service, which takes set-up stones only as moves by turns.</summary>
    public static string ChessData2SGF_UTF8_Orlen(ChessData chess, Game game, bool needStopPiece)
    {
        var black = chess.setPiece.initBranch.Where(piece => piece.side == StoneColor.SC_BLACK).ToList();
        var white = chess.setPiece.initBranch.Where(piece => piece.side == StoneColor.SC_WHITE).ToList();
        var first = chess.setPiece.GetSetPieceSequence(0).GetCurrStone(0);
        // The colour with too few stones passes first, so that the record's first mover has the turn after the last stone.
        var extra = first == StoneColor.SC_WHITE ? 1 : 0;
        var pairs = Math.Max(black.Count - extra, white.Count);
        black.InsertRange(0, Passes(StoneColor.SC_BLACK, pairs + extra - black.Count));
        white.InsertRange(0, Passes(StoneColor.SC_WHITE, pairs - white.Count));
        var moves = black.Select((piece, i) => Move(piece) + (i < pairs ? Move(white[i]) : ""));
        return Write(chess, game, needStopPiece, string.Concat(moves));
    }

    /// <summary>The letters of a point: its column, then its row.</summary>
    public static string Point(int x, int y) => $"{(char)('a' + x)}{(char)('a' + y)}";

    static IEnumerable<SetPiece> Passes(StoneColor side, int count) =>
        Enumerable.Repeat(new SetPiece(BoardSize.BS_MAX, BoardSize.BS_MAX, side), count);

    static string Write(ChessData chess, Game game, bool needStopPiece, string setUp)
    {
        var line = chess.setPiece.GetSetPieceSequence(0);
        var text = new StringBuilder("(").Append(HeaderText(chess.board, game)).Append(setUp);

        // What follows a branching point goes into brackets, and the other variations after it, from the last point back.
        for (var i = 0; i < line.size; i++)
        {
            if (Variations(i + 1).Any())
                text.Append("\r\n(");
            AppendMove(text, line, i, needStopPiece);
            if (line[i].comment != "")
                text.Append($"C[{DealSpecialString(line[i].comment)}]");
        }
        text.Append(')');
        for (var round = line.size; round > 0; round--)
        {
            foreach (var variation in Variations(round))
            {
                text.Append("\r\n(");
                for (var i = 0; i < variation.size; i++)
                {
                    AppendMove(text, variation, i, needStopPiece);
                    if (i == 0 && variation.desc != "")
                        text.Append($"C[{DealSpecialString(variation.desc)}]");
                }
                text.Append(')');
            }
            if (Variations(round).Any())
                text.Append(')');
        }
        return text.ToString();

        IEnumerable<SetPieceBranch> Variations(int round) =>
            Enumerable.Range(0, chess.setPiece.branchRound == 0 ? chess.setPiece.GetBranchNum(round, SetPieceData.NormalBranch) : 0)
                .Select(index => chess.setPiece.GetBranch(round, index, SetPieceData.NormalBranch)!);
    }

    static string HeaderText(BoardData board, Game game)
    {
        var date = World.Current.Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        var (black, white, rule) = (game.blackPlayer, game.whitePlayer, game.rule);
        return $";GM[1]FF[4]SZ[{board.size}]GN[{DealSpecialString(game.gameName)}]DT[{date}]"
            + $"PB[{DealSpecialString(black.nickname)}]PW[{DealSpecialString(white.nickname)}]"
            + $"BR[{GradeText(black.grade)}]WR[{GradeText(white.grade)}]"
            + $"KM[{board.komi}]HA[{board.handicap}]RU[{(board.chineseRule ? "Chinese" : "Japanese")}]{WriterMark}"
            + $"RE[{ResultText(game)}]TM[{rule.totalTime}]TC[{rule.countdownCount}]TT[{rule.countdownTime}]";
    }

    static string ResultText(Game game)
    {
        if (!game.hasResult)
            return "";
        var points = game.wonPoints == Game.Resigned ? "R" : (game.wonPoints / 100m).ToString("0.0", CultureInfo.InvariantCulture);
        return game.winner switch
        {
            StoneColor.SC_BLACK => $"B+{points}",
            StoneColor.SC_WHITE => $"W+{points}",
            _ => "draw",
        };
    }

    static void AppendMove(StringBuilder text, SetPieceBranch line, int i, bool needStopPiece)
    {
        if (needStopPiece && i > 0 && line[i].side == line[i - 1].side)
            text.Append(line[i].side == StoneColor.SC_BLACK ? ";W[]" : ";B[]");
        text.Append(Move(line[i]));
    }

    static string Move(SetPiece piece) => $";{Letter(piece)}[{Point(piece.x, piece.y)}]";

    static string Stones(IEnumerable<SetPiece> pieces) =>
        string.Concat(pieces.Select(piece => $";A{Letter(piece)}[{Point(piece.x, piece.y)}]"));

    static char Letter(SetPiece piece) => piece.side == StoneColor.SC_WHITE ? 'W' : 'B';
}
