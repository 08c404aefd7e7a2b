namespace Mochuan.Client.Ui.Board;

/// <summary>Pointer and keyboard.</summary>
public partial class RezovEvBoard
{
    const double UsualDoubleClick = 0.5;

    readonly HeldKey enter = new();
    (int Row, int Col)? pressed;

    /// <summary>When the last point was chosen.</summary>
    double chosenAt;

    /// <summary>Where the arrows were when the focus went to a button or the problem began again: on a board without moves they go on from there.</summary>
    (int Row, int Col)? aimedLast;

    /// <summary>An arrow or a first Enter has shown where the stone is carried: the next Enter plays it.</summary>
    public bool IsAimed { get; internal set; }

    /// <summary>Tab or Enter has put the arrows in charge of a stone, also where the screen would step through the moves with them.</summary>
    public bool TakesArrows { get; private set; }

    /// <summary>A point of the board: its lines from the top and from the left, and the stone that lies there.</summary>
    public readonly record struct RowCol(int row, int col, int color = 0);

    /// <summary>The stone that waits to be confirmed is to be played: it was clicked, or carried to its point by keys.</summary>
    public event Action? StoneConfirmed;

    /// <summary>A point was tapped on which no marker lies. The bus hears of it, too, but not on which board.</summary>
    public event Action<RowCol>? PointTapped;

    public event Action<SpecialNode>? MarkTapped;

    /// <summary>Distance between two lines, in units of the control.</summary>
    double Gap => Grid.Gap;

    protected BoardGrid Grid => new(board.Lines, board.IsSmall, (float)Bounds.Width, 1);

    /// <summary>The lines nearest to a position. They go on beside the board.</summary>
    public (int Row, int Col) Nearest(Point position)
    {
        var grid = Grid;
        // Nothing is laid out yet: every position is the first point.
        if (grid.Gap <= 0)
            return default;
        return (Line(position.Y), Line(position.X));

        int Line(double place) => (int)Math.Round((float)(place - grid.First) / grid.Gap);
    }

    /// <summary>The point that a tap here means, if any.</summary>
    protected virtual (int Row, int Col)? PointAt(Point position) =>
        Nearest(position) is var point && board.IsOnBoard(point.Row, point.Col) ? point : null;

    protected override void OnPointerMoved(PointerEventArgs e)
    {
        base.OnPointerMoved(e);
        if (e.Pointer.Type == PointerType.Mouse)
            Hover(PointAt(e.GetPosition(this)), byKey: false);
    }

    protected override void OnPointerExited(PointerEventArgs e)
    {
        base.OnPointerExited(e);
        Hover(null, byKey: false);
    }

    protected override void OnPointerPressed(PointerPressedEventArgs e)
    {
        base.OnPointerPressed(e);
        pressed = e.GetCurrentPoint(this).Properties.IsLeftButtonPressed ? PointAt(e.GetPosition(this)) : null;
    }

    /// <summary>A tap begins and ends on the same point: whoever drags or swipes plays no move.</summary>
    protected override void OnPointerReleased(PointerReleasedEventArgs e)
    {
        base.OnPointerReleased(e);
        if (pressed is { } point && PointAt(e.GetPosition(this)) == point)
            Click(point.Row, point.Col, e.Pointer.Type);
        pressed = null;
    }

    /// <summary>A click on the stone that waits confirms it, but not one that makes a double click of the first.</summary>
    void Click(int row, int col, PointerType pointer)
    {
        if (!IsWaiting(row, col))
        {
            chosenAt = World.Current.Time;
            Tap(row, col);
        }
        else if (World.Current.Time - chosenAt >= LongestDoubleClick(pointer))
            StoneConfirmed?.Invoke();
    }

    /// <summary>In seconds, as the user's system counts.</summary>
    static double LongestDoubleClick(PointerType pointer) =>
        Application.Current?.PlatformSettings?.GetDoubleTapTime(pointer).TotalSeconds ?? UsualDoubleClick;

    bool IsWaiting(int row, int col) => board.Points[row, col].IsPending;

    /// <summary>
    /// The arrows carry a stone over the board and Enter plays it there. While a stone waits for its confirmation
    /// the screen handles the keys: they move, play or cancel that stone. A board that takes no taps takes no keys either.
    /// </summary>
    protected override void OnKeyDown(KeyEventArgs e)
    {
        base.OnKeyDown(e);
        if (e.Handled || !IsHitTestVisible || board.CrossLine is not null)
            return;
        var (row, col) = board.Hover is { } hover ? (hover.Row, hover.Col) : board.LastMove ?? Aimed() ?? (board.Lines / 2, board.Lines / 2);
        var next = BoardKeys.Nudge((row, col), e.Key, board.Lines);
        if (next is null && e.Key != Key.Enter)
            return;
        e.Handled = true;
        // Held down, perhaps since the screen before, Enter plays nothing.
        if (next is null && !enter.Press())
            return;
        if (next is null && IsAimed && board.Hover is { ByKey: true })
        {
            Tap(row, col);
            if (board.CrossLine is not null)
                Hover(null, byKey: true);
            if (IsWaiting(row, col))
                StoneConfirmed?.Invoke();
            return;
        }
        TakesArrows |= next is null;
        IsAimed = true;
        Hover(next ?? (row, col), byKey: true);
    }

    /// <summary>The next position may have fewer lines.</summary>
    (int Row, int Col)? Aimed() => aimedLast is var (row, col) && board.IsOnBoard(row, col) ? (row, col) : null;

    protected override void OnKeyUp(KeyEventArgs e)
    {
        base.OnKeyUp(e);
        if (e.Key == Key.Enter)
            enter.Release();
    }

    protected override void OnGotFocus(FocusChangedEventArgs e)
    {
        base.OnGotFocus(e);
        (TakesArrows, IsAimed) = (e.NavigationMethod == NavigationMethod.Tab, false);
    }

    protected override void OnLostFocus(FocusChangedEventArgs e)
    {
        base.OnLostFocus(e);
        enter.Release();
        DropCarriedStone();
    }

    /// <summary>For another position: the next Enter must not play there what was aimed at in the former one. The arrows go on from there.</summary>
    public void DropCarriedStone()
    {
        if (board.Hover is not { ByKey: true } aimed)
            return;
        aimedLast = (aimed.Row, aimed.Col);
        Hover(null, byKey: true);
    }

    void Hover((int Row, int Col)? point, bool byKey)
    {
        (int, int, bool)? hover = point is var (row, col) ? (row, col, byKey) : null;
        if (board.Hover == hover)
            return;
        var isSeen = HoverColor != 0 || byKey || board.Hover is { ByKey: true };
        board.Hover = hover;
        if (isSeen)
            InvalidateVisual();
    }

    /// <summary>Reports the topmost thing at the point: a marker, or else the point itself.</summary>
    public virtual void Tap(int row, int col)
    {
        if (board.Nodes.LastOrDefault(node => node.IsClickable && node.Row == row && node.Col == col) is { } node)
        {
            MarkTapped?.Invoke(node);
            Msgs.Inst.Fire(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_SPECIAL_NODE, node);
            return;
        }
        var point = new RowCol(row, col, board.Points[row, col].Stone);
        PointTapped?.Invoke(point);
        Msgs.Inst.Fire(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_NODE, point);
    }
}
