namespace Mochuan.Rules.Model;

/// <summary>Problems as they travel between users. Such a text is outside input, for the client and for the service.</summary>
public static class ProblemText
{
    const int Longest = 16 * 1024;
    const string RightAnswer = "正解";

    static readonly int[] Sizes = [9, 11, 13, 19];
    static readonly string[] PointProperties = ["AB", "AW", "B", "W", "TR", "SQ", "CR", "MA", "LB"];

    public static string Of(byte[]? data) => Encoding.UTF8.GetString(data ?? []);

    public static byte[] Write(LADRoom room) => Encoding.UTF8.GetBytes(CSGF.LadToString(room.GetChessData(), room.gameInfo));

    /// <summary>Replaces what the problems' own character set, GB2312, cannot hold by "?".</summary>
    public static string InGb2312(string text)
    {
        var gb2312 = CodePagesEncodingProvider.Instance
            .GetEncoding("gb2312", EncoderFallback.ReplacementFallback, DecoderFallback.ReplacementFallback)!;
        return gb2312.GetString(gb2312.GetBytes(text));
    }

    /// <summary>Null for a text that is too long or unreadable, sets up no stone or two on a point, or names a point off the board.</summary>
    /// <param name="crops">A problem in a corner moves to a small board. An answer must stay on the board that it was played on.</param>
    public static LADRoom? Read(string text, bool crops = true)
    {
        var room = new LADRoom();
        if (text.Length > Longest || !CSGF.SGF2LDChessData(text, room.GetChessData(), room.gameInfo))
            return null;
        var size = room.GetChessData().board.size;
        var points = SgfNode.Parse(text).AllNodes().SelectMany(node => node.properties).Where(value => PointProperties.Contains(value.name)).ToList();
        var stones = points.Where(point => point.name is "AB" or "AW").Select(point => point.value).ToList();
        var isSound = Sizes.Contains(size) && points.TrueForAll(point => IsOnBoard(point.value, size))
            && !room.GetChessData().setPiece.initBranch.empty && stones.Distinct().Count() == stones.Count;
        if (!isSound)
            return null;
        room.Init(crops);
        return room;
    }

    /// <summary>Whether the one line of an answer follows the problem up to a move that is marked right.</summary>
    public static bool Solves(LADRoom answer, LADRoom problem)
    {
        if (answer.GetAllPath() is not [var only])
            return false;
        var played = MovesOf(answer, only);
        return problem.GetAllPath().Select(path => MovesOf(problem, path)).Any(line =>
            line.Take(played.Count).Select(Stone).SequenceEqual(played.Select(Stone)) && IsRight(line[played.Count - 1]));
    }

    /// <summary>Plays the one line of an answer on a position; false when the rules refuse a move of it.</summary>
    public static bool TryPlay(LADRoom answer, LADRoom position) =>
        answer.GetChessData().board.size == position.GetChessData().board.size
        && answer.GetAllPath() is [var only]
        && MovesOf(answer, only) is [_, ..] moves
        && moves.TrueForAll(move => position.EditPutStone(move.x, move.y));

    /// <summary>Whether the move ends the problem as solved.</summary>
    public static bool IsRight(SetPiece move) => SetPieceBranch.IsCorrect(move) || (!move.isNoAnswer && move.comment.Contains("Right"));

    /// <summary>Ends an answer with the move, or not. Other readers know a right one by its comment alone.</summary>
    public static void Mark(SetPiece move, bool isRight)
    {
        var said = move.comment == RightAnswer ? "" : Said(move);
        move.isNoAnswer = !isRight;
        move.comment = !isRight || SetPieceBranch.IsCorrectComment(said) ? said : $"{said} {RightAnswer}".Trim();
    }

    /// <summary>What the maker says of a move, without the mark behind it.</summary>
    public static string Said(SetPiece? move) =>
        move?.comment is not { } comment ? "" : comment.EndsWith(" " + RightAnswer, StringComparison.Ordinal) ? comment[..^(RightAnswer.Length + 1)] : comment;

    static List<SetPiece> MovesOf(LADRoom room, BranchPath path) => [.. room.GetChessData().setPiece.mainBranch.GetMoves(path)];

    static (int, int, StoneColor) Stone(SetPiece move) => (move.x, move.y, move.side);

    static bool IsOnBoard(string point, int size) => point.Length >= 2 && point[..2].All(letter => letter >= 'a' && letter < 'a' + size);
}
