namespace Mochuan.Client.Ui.Board;

/// <summary>The ways through a record: the row of buttons, the slider, the wheel over the board and the keys.</summary>
/// <remarks>The screen holds "ui://Study/StepRow" under the name StepRow, and may hold a <see cref="MoveSlider"/> named SlideChess.</remarks>
public sealed class StepRow
{
    const int Few = 5;

    /// <summary>More moves than any record has.</summary>
    const int All = 100_000;

    static readonly Dictionary<Key, int> Keys = new()
    {
        [Key.Left] = -1,
        [Key.Right] = 1,
        [Key.Up] = -Few,
        [Key.Down] = Few,
        [Key.Home] = -All,
        [Key.End] = All,
    };

    readonly Template row;
    readonly MoveSlider? slider;
    readonly RezovEvBoard board;
    readonly Action<int> step;

    readonly WheelNotches wheel = new();

    bool isTrying, isJudging;

    /// <param name="step">Takes a number of moves, negative for back.</param>
    /// <param name="goTo">Takes the move that the slider was moved to.</param>
    /// <param name="leapsToEnds">The outer buttons go to the start and the end instead of five moves.</param>
    public StepRow(Template screen, RezovEvBoard board, Action<int> step, Action<int> goTo, bool leapsToEnds = false)
    {
        (this.board, this.step) = (board, step);
        row = screen.Child<Template>("StepRow");
        slider = screen.Find<MoveSlider>("SlideChess");
        slider?.Moved += goTo;

        var leap = leapsToEnds ? All : Few;
        row.Child<Icon>("LeapBack").Kind = leapsToEnds ? "first" : "back-five";
        row.Child<Icon>("LeapOn").Kind = leapsToEnds ? "last" : "forward-five";
        row.OnClick("FastForwardBtn", () => step(-leap));
        row.OnClick("BackChessBtn", () => step(-1));
        row.OnClick("NextChessBtn", () => step(1));
        row.OnClick("FastrewindBtn", () => step(leap));
        row.OnClick("TryBtn", () => TryClicked?.Invoke());
        row.OnClick("PosjudgementBtn", () => JudgeClicked?.Invoke());

        board.PointerWheelChanged += OnWheel;
        screen.AddHandler(InputElement.KeyDownEvent, OnKey, RoutingStrategies.Tunnel);
        board.KeepKeysFrom(screen);
    }

    public event Action? TryClicked;

    public event Action? JudgeClicked;

    public string TryText { set => row.Child<IconText>("TryText").Text = value; }

    public void Show(int move, int lastMove, bool isTrying, bool isJudging)
    {
        (this.isTrying, this.isJudging) = (isTrying, isJudging);
        slider?.Show(move, lastMove);
        row.Child<Button>("TryBtn").Classes.Set("on", isTrying);
        row.Child<Button>("PosjudgementBtn").Classes.Set("on", isJudging);
    }

    /// <summary>For the back key: closes the estimate, or else ends the trying. False when there is neither.</summary>
    public bool TakeBack()
    {
        var open = isJudging ? JudgeClicked : isTrying ? TryClicked : null;
        open?.Invoke();
        return open is not null;
    }

    void OnWheel(object? sender, PointerWheelEventArgs e)
    {
        if (wheel.Turn(e) is not 0 and var notches)
            step(notches);
    }

    /// <summary>Fields keep their keys, and so does what the keys have reached outside the row: there the arrows carry a stone or move the focus.</summary>
    void OnKey(object? sender, KeyEventArgs e)
    {
        var keepsKeys = e.Source switch
        {
            TextBox => true,
            RezovEvBoard => board.TakesArrows,
            Slider => false,
            Control part => part.Classes.Contains(":focus-visible") && !row.IsKeyboardFocusWithin,
            _ => false,
        };
        if (keepsKeys || !board.IsEffectivelyVisible || !Keys.TryGetValue(e.Key, out var moves))
            return;
        step(moves);
        e.Handled = true;
    }
}
