namespace Mochuan.Client.Features.Ai;

/// <summary>The marks of candidates and of the played move. A candidate's mark carries the candidate.</summary>
public static class CandidateMarks
{
    /// <summary>The style of the best of several candidates; the others follow. A lone candidate has the number of its colour.</summary>
    const int FirstOfSeveral = 21;

    public static List<BoardCell> Of(IReadOnlyList<KatagoData> candidates, bool several) => several && candidates.Count > 1
        ? [.. candidates.Select((candidate, place) => Mark(candidate.Point, FirstOfSeveral + place, candidate, place > 0 ? $"{place + 1}" : ""))]
        : [.. candidates.Take(1).Select(best => Mark(best.Point, (int)best.Point.side, best))];

    /// <summary>The board's markers have the row as their x.</summary>
    public static BoardCell Mark(SetPiece move, int style, object? data, string label = "") => new()
    {
        x = move.y,
        y = move.x,
        stone = move.side,
        referencePointType = ReferencePointType.RPT_ALPHABET,
        referenceValue = style.ToString(CultureInfo.InvariantCulture),
        labelOnTheStone = label,
        data = data,
    };
}
