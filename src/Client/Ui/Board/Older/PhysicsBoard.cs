/*
 * Turns bus events into stones and marks on a nine-line board, and sends taps back over the bus.
 * The constructor builds the listeners, but they are registered only while the board is in the
 * visual tree, so events fired before or after that do not reach it. Stones live in board.Points
 * and marks in board.Nodes, and each is cleared separately.
 */
namespace Mochuan.Client.Ui.Board;

/// <summary>A board that is driven over the bus: stones, alerts and explosions come as events, and taps leave as one.</summary>
public sealed class PhysicsBoard : RezovEvBoard
{
    static readonly Dictionary<StoneMarkType, (string Sign, string Color)> Effects = new()
    {
        [StoneMarkType.BlackAlert] = ("!", "#1C2429"),
        [StoneMarkType.WhiteAlert] = ("!", "#7F9FB3"),
        [StoneMarkType.BlackBoom] = ("※", "#1C2429"),
        [StoneMarkType.WhiteBoom] = ("※", "#7F9FB3"),
        [StoneMarkType.SystemBoom] = ("※", "#C23A2C"),
    };

    /// <summary>
    /// Kept in a field so that UnReg gets the same delegates that Reg got.
    /// </summary>
    readonly (eEventType Id, CallBack Listener)[] listeners;

    public PhysicsBoard()
    {
        InitBoard(9, BoardStyle.Rocky, showCoordinate: false);
        // The casts fix the payload: a RowCol and an int colour for a stone, one MarkData for a
        // mark.
        listeners =
        [
            (eEventType.PHYSICS_BOARD_DRAW_STONE, data => DrawPhysicsStone(((RowCol)data[0]).row, ((RowCol)data[0]).col, (int)data[1])),
            (eEventType.PHYSICS_BOARD_DRAW_STONE_MARK, data => ShowPhysicsIcon((MarkData)data[0])),
            (eEventType.PHYSICS_BOARD_HIDE_ALL_STONE_MARK, _ => HidePhysicsIcon()),
        ];
    }

    public enum BoardErrorCode
    {
        Success = 0,
        WrongColor = -2,
    }

    /// <summary>The values below these are the marks of the other boards.</summary>
    public enum StoneMarkType
    {
        /// <summary>
        /// Counts on from 8, so SystemBoom is 12.
        /// </summary>
        BlackAlert = 8,
        WhiteAlert,
        BlackBoom,
        WhiteBoom,
        SystemBoom,
    }

    public BoardErrorCode DrawPhysicsStone(int row, int col, int color)
    {
        if (color is not (1 or 2))
            return BoardErrorCode.WrongColor;
        DrawStone(color, row, col);
        return BoardErrorCode.Success;
    }

    public BoardErrorCode ShowPhysicsIcon(MarkData mark)
    {
        // A type without an entry in Effects returns WrongColor and draws nothing.
        if (!Effects.TryGetValue(mark.type, out var effect))
            return BoardErrorCode.WrongColor;
        // A mark beside the board is dropped, yet the result is still Success.
        if (board.IsOnBoard(mark.row, mark.col))
            board.Nodes.Add(new(mark.row, mark.col, effect.Sign) { Disc = Color.Parse(effect.Color) });
        InvalidateVisual();
        return BoardErrorCode.Success;
    }

    public void HidePhysicsIcon() => HideBoardFloatLayer();

    public void HidePhysicsStones()
    {
        // Clears only the stones; marks in board.Nodes stay until HidePhysicsIcon.
        for (var row = 0; row < board.Lines; row++)
            for (var col = 0; col < board.Lines; col++)
                board.Points[row, col].Stone = 0;
        InvalidateVisual();
    }

    /// <summary>Draws the stones alone; the cells are read by column and row.</summary>
    public void RefreshPhysicsBoard(BoardCell?[,] cells)
    {
        // Needed first, because null cells are skipped when drawing and would leave old stones
        // standing.
        HidePhysicsStones();
        // With NO_ROUND no stone counts as the last, so the round arguments have no effect.
        RefreshPartyicalBoard(cells, board.Lines, isTry: false, startRound: 1, lastRound: 1, SHOW_ROUND_TYPE.NO_ROUND, numberCount: 0);
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        foreach (var (id, listener) in listeners)
            Msgs.Inst.Reg(id, listener);
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        foreach (var (id, listener) in listeners)
            Msgs.Inst.UnReg(id, listener);
    }

    /// <summary>A tap on the margin means the nearest point.</summary>
    protected override (int Row, int Col)? PointAt(Point position) =>
        new Rect(Bounds.Size).Contains(position) && GetClickRowCol(position) is var point ? (point.row, point.col) : null;

    /// <summary>
    /// Replaces the base handling: marks do not intercept the tap, PointTapped and MarkTapped are
    /// not raised, and the colour sent is 0.
    /// </summary>
    public override void Tap(int row, int col) => Msgs.Inst.Fire(eEventType.CLICK_PHYSICS_BOARD, new RowCol(row, col));

    public readonly record struct MarkData(int row, int col, StoneMarkType type);
}
