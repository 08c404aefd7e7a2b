using System.Globalization;
using System.Text.RegularExpressions;

namespace Mochuan.Practice.Engine;

public sealed partial record GameLine
{
    const int SmallestBoard = 5, MostMoves = 1000, MostHandicap = 9;

    /// <summary>The main line of a record's text. Null for one that is none or breaks a rule: the engine never sees such moves.</summary>
    public static GameLine? Read(string? sgf)
    {
        if (sgf?.TrimStart().StartsWith('(') != true)
            return null;
        var properties = Property().Matches(sgf)
            .TakeWhile(property => property.Value != ")")
            .SelectMany(property => property.Groups[2].Captures.Select(value => (Name: property.Groups[1].Value, value.Value)))
            .ToList();
        var (size, handicap) = ((int)Number("SZ", BoardSize.BS_19), (int)Number("HA", 0));
        if (size is < SmallestBoard or > BoardSize.BS_MAX || handicap is < 0 or > MostHandicap)
            return null;

        var (setUp, moves) = (Stones("AB", "AW"), Stones("B", "W"));
        if (setUp.Count == 0 && moves is not [{ Side: StoneColor.SC_BLACK }, ..])
            setUp = HandicapStones(size, handicap);
        var toMove = moves is [.., var last] ? ChessUtil.GetOpponentStone(last.Side) : handicap > 1 ? StoneColor.SC_WHITE : StoneColor.SC_BLACK;
        var komi = KomiInPoints(Number("KM", 0), isChinese: properties.Contains(("RU", "Chinese")));
        var line = new GameLine(size, komi + Compensation(handicap), setUp, moves, toMove);
        return Math.Abs(komi) < size * size && moves.Count <= MostMoves && line.Replay() is not null ? line : null;

        double Number(string name, double missing) =>
            double.TryParse(properties.Find(property => property.Name == name).Value, CultureInfo.InvariantCulture, out var number) ? number : missing;

        List<Move> Stones(string black, string white) =>
        [
            .. from property in properties
               where property.Name == black || property.Name == white
               let side = property.Name == black ? StoneColor.SC_BLACK : StoneColor.SC_WHITE
               select property.Value is [>= 'a' and var x, var y] and not "tt" ? new Move(x - 'a', y - 'a', side) : Move.Pass(side),
        ];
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
        [.. new Game.Match(new GameRule { boardsize = size, handicap = handicap }).Handicap.Select(MoveOf)];

    /// <summary>A property with its values, or the bracket that ends the main line.</summary>
    [GeneratedRegex(@"\b([A-Z]+)(?:\s*\[((?>[^\]\\]|\\.)*)\])+|\)", RegexOptions.Singleline)]
    private static partial Regex Property();
}
