namespace Mochuan.Practice.Engine;

public sealed partial record GameLine
{
    const int SmallestBoard = 5, MostMoves = 1000, MostHandicap = 9;

    /// <summary>The main line of a record's text. Null for one that is none or breaks a rule: the engine never sees such moves.</summary>
    public static GameLine? Read(string? sgf)
    {
        if (sgf?.TrimStart().StartsWith('(') != true)
            return null;
        var record = new SgfProperties(sgf);
        var (size, handicap) = ((int)record.Number("SZ", BoardSize.BS_19), (int)record.Number("HA"));
        if (size is < SmallestBoard or > BoardSize.BS_MAX || handicap is < 0 or > MostHandicap)
            return null;

        var (setUp, moves) = (record.SetUpStones, record.Moves);
        if (setUp.Count == 0 && moves is not [{ Side: StoneColor.SC_BLACK }, ..])
            setUp = HandicapStones(size, handicap);
        var toMove = moves is [.., var last] ? ChessUtil.GetOpponentStone(last.Side) : handicap > 1 ? StoneColor.SC_WHITE : StoneColor.SC_BLACK;
        var komi = KomiInPoints(record.Number("KM"), isChinese: record.Text("RU") == "Chinese");
        var line = new GameLine(size, komi + Compensation(handicap), setUp, moves, toMove) { CountsArea = record.Text("RU") != "Japanese" };
        return Math.Abs(komi) < size * size && moves.Count <= MostMoves && line.Replay() is not null ? line : null;
    }

    /// <summary>The board after the last move; null when a move is forbidden.</summary>
    public BoardData? Replay()
    {
        var board = new BoardData();
        board.Init(Size, 0, new vector<SetPiece>(), 0, ChessRule.CHINA);
        foreach (var move in SetUp.Concat(Moves).Where(move => !move.IsPass))
        {
            board.currStone = move.Side;
            if (board.PutStone(move.X, move.Y, out _) != PutStoneResult.PUTSTONE_SUCCESS)
                return null;
        }
        return board;
    }

    /// <summary>Clients write hundredths. Under the Chinese rule komi is counted in stones, of two points each.</summary>
    static double KomiInPoints(double written, bool isChinese)
    {
        var komi = Math.Abs(written) >= 50 ? written / 100 : written;
        return komi < 5 && (isChinese || komi % 0.5 != 0) ? 2 * komi : komi;
    }

    static List<Move> HandicapStones(int size, int handicap) =>
        [.. new Match(new GameRule { boardsize = size, handicap = handicap }).Handicap.Select(MoveOf)];
}
