namespace Mochuan.Client.Features.Lad;

/// <summary>Marks of lessons.</summary>
public sealed partial class BoardView
{
    readonly Dictionary<string, (int X, int Y)[]> extraMarks = [];

    /// <summary>Three layers of marks that outlast the moves; each call replaces its own.</summary>
    public void CreateSurplusFlag(IEnumerable<(int X, int Y)> points) => Mark("+", points);

    public void CreateReversalFlag(IEnumerable<(int X, int Y)> points) => Mark("×", points);

    public void CreateLessThanFlag(IEnumerable<(int X, int Y)> points) => Mark("−", points);

    void Mark(string sign, IEnumerable<(int X, int Y)> points)
    {
        extraMarks[sign] = [.. points];
        var cells = extraMarks.SelectMany(layer => layer.Value.Select(point => new BoardCell
        {
            x = point.Y,
            y = point.X,
            referencePointType = ReferencePointType.RPT_String,
            referenceValue = layer.Key,
            data = Colors.Firebrick,
        }));
        board.HideBoardFloatLayer();
        board.ShowBoardFloatLayer(cells, Model.Board.size, bindEvent: false);
    }
}
