/*
 * Holds one candidate point, the cursor, between the user's choice and the stone that is played in
 * the try. Touch and Drag start a try and set the cursor, Move shifts it, and confirmClick plays
 * it through RecordTry, whose Changed event clears it. The settings decide whether a tap plays at
 * once, waits for the button beside the stone, or waits for the bar. After a change the redraw
 * callback runs, and the scene answers it by calling drawTempStone.
 */
namespace Mochuan.Client.Features.Records;

/// <summary>Tries the stones that are put in the older record scene: at once, or after the confirmation that the settings ask for.</summary>
public sealed class Record_PutStoneView
{
    static readonly Dictionary<string, Key> Arrows = new() { ["left"] = Key.Left, ["right"] = Key.Right, ["up"] = Key.Up, ["down"] = Key.Down };

    readonly RezovEvBoard board;
    readonly RecordTry trying;
    readonly Button confirmPutStoneButton;
    readonly FlowPutStone besideStone;
    readonly Action redraw;
    (int Row, int Col)? cursor;

    /// <summary>The point under a pressed pointer, or above a finger.</summary>
    (int Row, int Col)? held;

    /// <param name="redraw">Has the scene draw its board anew, and then call <see cref="drawTempStone"/>.</param>
    public Record_PutStoneView(Template scene, RezovEvBoard board, RecordTry trying, TrendView trend, Action redraw)
    {
        (this.board, this.trying, this.redraw) = (board, trying, redraw);
        confirmPutStoneButton = scene.Child<Button>("confirm_put_stone");
        besideStone = new FlowPutStone(confirmClick);
        scene.OnClick("confirm_put_stone", confirmClick);
        foreach (var (button, arrow) in Arrows)
            scene.OnClick(button, () => Move(arrow));
        // Tunnelling lets this handler see a key before the focused control does; OnKey leaves
        // unhandled what it does not use, so the step row still gets it.
        scene.AddHandler(InputElement.KeyDownEvent, OnKey, RoutingStrategies.Tunnel);
        board.StoneConfirmed += confirmClick;
        trying.Changed += () => cursor = null;
        board.PointerPressed += (_, e) =>
            held = !trend.IsTrend && e.GetCurrentPoint(board).Properties.IsLeftButtonPressed ? board.Nearest(e.GetPosition(board)) : null;
        board.PointerMoved += (_, e) => Drag(board.Nearest(e.GetPosition(board)), isFinger: e.Pointer.Type == PointerType.Touch);
        board.PointerReleased += (_, _) => Drop();
    }

    public bool IsWaiting => cursor is not null;

    /// <summary>The pointer carries the waiting stone over the board.</summary>
    public bool canDrag { get; private set; }

    /// <summary>A stone waits for the bar below the board rather than for the button beside it.</summary>
    public bool UsesBar => IsWaiting && !XmlSetting.Inst.IsTryingPutStoneNoneConfirmEnabled && !XmlSetting.Inst.IsTryingPutStoneFollowStoneConfirmEnabled;

    BoardData Position => trying.Mode.GetChessData.board;

    public void Touch(int row, int col)
    {
        // Comes before the cursor is set, since starting a try may raise Changed, which clears the
        // cursor.
        trying.StartTry();
        cursor = (row, col);
        if (XmlSetting.Inst.IsTryingPutStoneNoneConfirmEnabled)
        {
            confirmClick();
            // confirmClick refuses a point where no stone may go, and without this line such a
            // point would be left waiting.
            cursor = null;
        }
        redraw();
    }

    public void ResetConfirmState()
    {
        cursor = null;
        redraw();
    }

    public void drawTempStone()
    {
        board.RemoveOhterPieceCom(besideStone);
        if (cursor is not var (row, col))
            return;
        var canPut = confirmPutStoneButton.IsEnabled = CanPutStone(row, col);
        if (canPut)
            board.DrawStone((int)Position.currStone, row, col, isTransparent: true);
        else
            board.ShowBan(row, col);
        if (UsesBar)
            board.DrawCrossLine(row, col);
        else if (!canDrag)
        {
            // On a board of 19, column 18 gives -1 and column 0 gives 1, so the button turns
            // inwards at both edges; other columns give 0.
            besideStone.Show(canPut, inwards: col == Position.size - 1 ? -1 : col == 0 ? 1 : 0);
            board.AddOhterPieceCom(besideStone, row, col);
        }
    }

    void Drag((int Row, int Col) point, bool isFinger)
    {
        // Small movements on the pressed point are still a tap. Once the pointer has left it,
        // canDrag makes a return to that point count too.
        if (held is null || (point == held && !canDrag))
            return;
        var size = Position.size;
        // A mouse row is held to the board: with size 19, -1 becomes 0 and 19 becomes 18.
        var row = isFinger ? BoardCheck.checkPosTransform(point.Row, size) : Math.Clamp(point.Row, 0, size - 1);
        (held, canDrag) = ((row, Math.Clamp(point.Col, 0, size - 1)), true);
        if (held == cursor)
            return;
        trying.StartTry();
        cursor = held;
        redraw();
    }

    void Drop()
    {
        // The point is taken before the state is cleared, and canDrag is false before Touch
        // redraws, or the button beside the stone would stay hidden.
        var dropped = canDrag ? held : null;
        (held, canDrag) = (null, false);
        if (dropped is var (row, col))
            Touch(row, col);
    }

    bool CanPutStone(int row, int col) => Position.CanMoveAt(x: col, y: row);

    void confirmClick()
    {
        // Checked again because the cursor may rest on a forbidden point, which drawTempStone
        // marks with a ban.
        if (cursor is var (row, col) && CanPutStone(row, col))
            trying.PutStone(row, col);
    }

    bool Move(Key arrow)
    {
        if (cursor is not { } stone || BoardKeys.Nudge(stone, arrow, Position.size) is not { } next)
            return false;
        cursor = next;
        redraw();
        return true;
    }

    void OnKey(object? sender, KeyEventArgs e)
    {
        // Enter on a focused button is left to that button.
        if (IsWaiting && e is { Key: Key.Enter, Source: not Button })
            confirmClick();
        else if (!Move(e.Key))
            return;
        e.Handled = true;
    }
}
