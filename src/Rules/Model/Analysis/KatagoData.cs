namespace Mochuan.Rules.Model;

/// <summary>A move that the AI proposes, with the line that it expects after it.</summary>
public sealed class KatagoData
{
    /// <summary>How many candidates the AI is asked for.</summary>
    public const int OnePoint = 1, SeveralPoints = 3;

    /// <summary>The score lead of a candidate that has none.</summary>
    public const float NoScore = 10000;

    /// <summary>1 for a candidate of a record's review that is shown with the others.</summary>
    public int PointType { get; set; }

    public SetPiece Point { get; set; } = new();

    /// <summary>In percent, for the side to move.</summary>
    public float WinRate { get; set; }

    public float Visits { get; set; }

    /// <summary>In points, for the side to move.</summary>
    public float ScoreLead { get; set; }

    /// <summary>A <see cref="MoveGrade"/>; 0 for none.</summary>
    public int Evalue { get; set; }

    /// <summary>The candidate itself comes first.</summary>
    public SetPieceBranch Pieces { get; set; } = new();

    public bool HasScoreLead => ScoreLead != NoScore;

    /// <summary>Columns with the letter I, rows from the top: D16 is x 3, y 15.</summary>
    public string GetPointString() => $"{(char)('A' + Point.x)}{Point.y + 1}";

    /// <summary>The candidates of an answer. A line ends where it leaves the board, and one that begins there is left out.</summary>
    public static List<KatagoData> From(pos_judge_svr.OrlenResult? answer, int boardSize) =>
    [
        .. from info in answer?.moveInfos ?? []
           let line = OnBoard(info.pv.Select(move => new SetPiece(move.x ?? 0, move.y ?? 0, (StoneColor)(move.color ?? 0))), boardSize)
           where line.Count > 0
           select new KatagoData
           {
               Point = line[0],
               Pieces = new SetPieceBranch(line),
               WinRate = Percent.OfFraction(info.winrate ?? 0),
               Visits = info.visits ?? 0,
               ScoreLead = info.scoreLead ?? NoScore,
           },
    ];

    /// <summary>A line up to its first pass or other point off the board.</summary>
    public static List<SetPiece> OnBoard(IEnumerable<SetPiece> line, int boardSize) =>
        [.. line.TakeWhile(move => move.x >= 0 && move.y >= 0 && move.x < boardSize && move.y < boardSize)];
}
