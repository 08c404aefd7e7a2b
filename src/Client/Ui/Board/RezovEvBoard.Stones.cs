namespace Mochuan.Client.Ui.Board;

/// <summary>Stones, marks and markers.</summary>
public partial class RezovEvBoard
{
    static readonly (string Color, string Letter) FurtherProposal = ("#7F9FB3", "");

    /// <summary>The marker styles that screens ask for by number: the disc's colour, and the letter of one without a label.</summary>
    static readonly Dictionary<string, (string Color, string Letter)> NodeStyles = new()
    {
        // What the AI proposes: black, white, and the move that was also played.
        ["1"] = ("#23557A", "J"),
        ["2"] = ("#23557A", "J"),
        ["3"] = ("#23557A", "J"),
        // What was played, from excellent to blunder, then without a grade.
        ["4"] = ("#4BAD45", "S"),
        ["5"] = ("#8EAE43", "S"),
        ["6"] = ("#C27A48", "S"),
        ["7"] = ("#B62F2E", "S"),
        ["8"] = ("#46525A", "S"),
        ["9"] = ("#46525A", "S"),
        // Several proposals, the best first.
        ["21"] = ("#23557A", "J"),
        ["22"] = ("#4E7C9A", "2"),
        ["23"] = (FurtherProposal.Color, "3"),
    };

    /// <summary>Draws every point from the model's cells, which are read by row and column.</summary>
    /// <param name="cells">The position.</param>
    /// <param name="lines">Number of lines.</param>
    /// <param name="isTry">Whether this is a variation being tried; it looks the same.</param>
    /// <param name="startRound">The move that is number 1; those before it have none.</param>
    /// <param name="lastRound">One more than the number of the last move.</param>
    /// <param name="numbered">Which moves carry their numbers.</param>
    /// <param name="numberCount">How many of the latest moves are numbered, where not all are.</param>
    public virtual void RefreshBoard(BoardCell[,] cells, int lines, bool isTry, int startRound, int lastRound, SHOW_ROUND_TYPE numbered, int numberCount)
    {
        board.LastMove = null;
        board.Countdown = null;
        for (var row = 0; row < lines; row++)
            for (var col = 0; col < lines; col++)
            {
                var cell = cells[row, col];
                var isNumbered = cell.round != 0 && cell.round >= startRound
                    && (numbered == SHOW_ROUND_TYPE.ALL_ROUND || numbered == SHOW_ROUND_TYPE.LAST_ROUND && cell.round >= lastRound - numberCount);
                var isFigure = cell.referencePointType
                    is ReferencePointType.RPT_NUMBER or ReferencePointType.RPT_HANDNUM or ReferencePointType.RPT_HANDNUM_INDEX;
                var mark = isFigure
                    ? ((int)cell.referencePointValue).ToString()
                    : cell.referencePointValue.ToString();
                DrawStone((int)cell.stone, row, col, cell.round != 0 && cell.round == lastRound - 1,
                    isNumbered ? (cell.round + 1 - startRound).ToString() : "", cell.referencePointType, mark);
            }
    }

    /// <param name="color">0 none, 1 black, 2 white.</param>
    public void DrawStone(int color, int row, int col, bool isLastRound = false, string number = "",
        ReferencePointType mark = ReferencePointType.RPT_NONE, string markText = "", bool isTransparent = false)
    {
        if (!IsDrawable(color, row, col))
            return;
        board.Points[row, col] = board.Points[row, col] with
        {
            Stone = color,
            Number = number,
            Mark = mark,
            MarkText = markText,
            IsPending = isTransparent,
        };
        if (isLastRound)
            board.LastMove = (row, col);
        InvalidateVisual();
    }

    /// <summary>Empties the point of all but its territory mark.</summary>
    public void HideStone(int row, int col)
    {
        board.Points[row, col] = new() { Territory = board.Points[row, col].Territory };
        if (board.LastMove == (row, col))
            board.LastMove = null;
        InvalidateVisual();
    }

    public void HideAllStone()
    {
        for (var row = 0; row < BoardPicture.MostLines; row++)
            for (var col = 0; col < BoardPicture.MostLines; col++)
                HideStone(row, col);
    }

    /// <summary>Whether a territory mark belongs here: not on a stone of its own colour.</summary>
    public bool CanShowTrends(int color, int row, int col) => board.Points[row, col].Stone is var stone && (stone == 0 || stone != color);

    /// <summary>Marks a point as territory of black (1), white (2) or nobody (0).</summary>
    public void ShowTrendPoint(int color, int row, int col)
    {
        if (!IsDrawable(color, row, col))
            return;
        board.Points[row, col].Territory = color;
        InvalidateVisual();
    }

    public void HideAllTrendPoint()
    {
        for (var row = 0; row < BoardPicture.MostLines; row++)
            for (var col = 0; col < BoardPicture.MostLines; col++)
                board.Points[row, col].Territory = 0;
        InvalidateVisual();
    }

    /// <summary>Shows that no stone may be put here. A stone that lies there says so itself.</summary>
    public void ShowBan(int row, int col)
    {
        if (!board.IsOnBoard(row, col) || board.Points[row, col].Stone != 0)
            return;
        board.Forbidden = (row, col);
        InvalidateVisual();
    }

    public void HideBan()
    {
        board.Forbidden = null;
        InvalidateVisual();
    }

    /// <summary>Lays the cross-line cursor through a point; a stone there counts as not yet confirmed.</summary>
    public void DrawCrossLine(int row, int col)
    {
        if (!board.IsOnBoard(row, col))
            return;
        board.CrossLine = (row, col);
        InvalidateVisual();
    }

    public void HideCrossLine()
    {
        board.CrossLine = null;
        InvalidateVisual();
    }

    /// <summary>Counts the last seconds down on the last stone, until the next redraw.</summary>
    public void SetDumiaoCount(int dumiao)
    {
        if (board.LastMove is null)
            return;
        board.Countdown = dumiao.ToString();
        InvalidateVisual();
    }

    /// <summary>Adds markers above the stones. A cell's x is the row and its y the column.</summary>
    /// <param name="cells">One marker each.</param>
    /// <param name="lines">Number of lines.</param>
    /// <param name="bindEvent">Whether a tap on a marker is reported.</param>
    public void ShowBoardFloatLayer(IEnumerable<BoardCell> cells, int lines, bool bindEvent)
    {
        foreach (var cell in cells)
        {
            if (!board.IsOnBoard(cell.x, cell.y))
                Log.Error($"DrawSpecialNode row: {cell.x}  col: {cell.y} out of range");
            else
                board.Nodes.Add(Node(cell) with { IsClickable = bindEvent, data = cell.data });
        }
        InvalidateVisual();
    }

    public void HideBoardFloatLayer()
    {
        board.Nodes.Clear();
        InvalidateVisual();
    }

    static SpecialNode Node(BoardCell cell)
    {
        if (cell.referencePointType == ReferencePointType.RPT_String)
            return new(cell.x, cell.y, cell.referenceValue) { Ink = cell.data is Color ink ? ink : Colors.Black };
        var style = NodeStyles.GetValueOrDefault(cell.referenceValue, FurtherProposal);
        var text = StringHelper.Either(cell.labelOnTheStone, style.Letter);
        var sequence = cell.referencePointType == ReferencePointType.RPT_HANDNUM_INDEX ? cell.Superscript : "";
        return new(cell.x, cell.y, text) { Disc = Color.Parse(style.Color), Sequence = sequence };
    }

    bool IsDrawable(int color, int row, int col)
    {
        if (color is < 0 or > 2)
            Log.Error("DrawStone color is wrong color: " + color);
        return color is >= 0 and <= 2 && board.IsOnBoard(row, col);
    }
}
