namespace Mochuan.Client.Features.Play;

/// <summary>The board, the stone that waits to be confirmed, and the steps through the moves.</summary>
public sealed partial class QivGameView
{
    // What lies below the board: the pages of the switch "BottomTab".
    const int Chat = 0, Steps = 1, MovePad = 2;

    readonly WheelNotches wheel = new();
    RezovEvBoard board = null!;
    Pages bottomTab = null!, judgeCtrl = null!;
    bool isTrying;

    public void RefreshBoard(BoardShown shown)
    {
        board.Show(shown);
        ShowHoverStone();
        DrawAi();
        board.EatStone(shown.Taken, shown.Capturer switch
        {
            PlayerSide.Own => Root.Child<TextBlock>("LeftChiZiCount"),
            PlayerSide.Opponent => Root.Child<TextBlock>("RightChiZiCount"),
            _ => null,
        });
    }

    /// <summary>Shows the last seconds on the last stone.</summary>
    public void SetLastDumiao(int seconds) => board.SetDumiaoCount(seconds);

    /// <summary>Draws a stone that is not yet on the board, or that it may not lie there.</summary>
    public void PutTempStone(int row, int col, StoneColor color, bool isValid, bool isTransparent, bool withCrossLine)
    {
        if (isValid)
            board.DrawStone((int)color, row, col, isTransparent: isTransparent);
        else
            board.ShowBan(row, col);
        if (withCrossLine)
            board.DrawCrossLine(row, col);
        else
            board.HideCrossLine();
    }

    /// <summary>The pad that moves, confirms and drops a stone, in place of the menu.</summary>
    public void SetBottomTab(bool showsMovePad)
    {
        if (showsMovePad)
        {
            CloseSheets();
            Analysis.Close();
        }
        bottomTab.Page = showsMovePad ? MovePad : isTrying ? Steps : Chat;
    }

    /// <param name="owners">361 characters, row by row: 1 black's, 2 white's, 0 nobody's.</param>
    public void ShowTrendPoints(string owners, int boardSize) => board.ShowTrendPoints(owners, boardSize);

    public void HideAllTrendPoints() => board.HideAllTrendPoint();

    public void SetPosjudementStr(JudgementForm form)
    {
        CloseLists();
        Analysis.Close();
        form.ShowIn(Root.Child<Template>("JudgeForm"));
        judgeCtrl.Page = 1;
    }

    public void HidePosJudegementStr() => judgeCtrl.Page = 0;

    /// <summary>Whether moves may be tried during the game.</summary>
    public void SetCanShiXia(bool canTry) => Root.Child<Button>("OrLenTryBtn").IsVisible = canTry;

    public void ChangeStopAiStudyText(string text) => Root.Say("n6", text);

    void BindBoard(Template root)
    {
        board = root.Child<RezovEvBoard>("MainBoard");
        judgeCtrl = root.Pages("JudgeCtrl");
        bottomTab = root.Pages("BottomTab");
        bottomTab.Page = Chat;
        board.MayPlayAt = (row, col) => controller.CanPutStone(row, col);
        board.PointerWheelChanged += OnWheel;
        board.KeepKeysFrom(root);
        board.PointTapped += point => controller.OnClickPoint(point);
        board.StoneConfirmed += () => controller.ConfirmPutStone();

        root.OnClick("LuoZiUpBtn", () => controller.MovePutStone(Key.Up));
        root.OnClick("LuoZiDownBtn", () => controller.MovePutStone(Key.Down));
        root.OnClick("LuoZiLeftBtn", () => controller.MovePutStone(Key.Left));
        root.OnClick("LuoZiRightBtn", () => controller.MovePutStone(Key.Right));
        root.OnClick("LuoZiOkBtn", () => controller.ConfirmPutStone());
        root.OnClick("LuoZiCancelBtn", () => controller.CancelPutStone());
        root.OnClick("BesidePad", () => controller.CancelPutStone());

        root.OnClick("FastForwardBtn", () => controller.SpeedUpBackward());
        root.OnClick("BackChessBtn", () => controller.OneStepBackward());
        root.OnClick("NextChessBtn", () => controller.OneStepForward());
        root.OnClick("FastrewindBtn", () => controller.SpeedUpForward());
        root.OnClick("StopTryInKataGoBtn", () => controller.StopAiStudy());
        root.OnClick("EndTryBtn", () => controller.OnClickEndTry());
    }

    /// <summary>On the user's turn, and while moves are tried, the pointer and the arrows carry a stone.</summary>
    void ShowHoverStone() => board.HoverColor = bottomTab.Page switch
    {
        Steps => (int)controller.TriedColor,
        Chat when walkPaly.Page == (int)PlayerSide.Own => (int)ownColor,
        _ => 0,
    };

    void OnWheel(object? sender, PointerWheelEventArgs e)
    {
        if (wheel.Turn(e) is not 0 and var notches)
            Walk(isBackward: notches < 0);
    }

    /// <summary>The keys of the screen, before the board takes them: they move a waiting stone, or walk through the moves until they carry one.</summary>
    void OnKey(object? sender, KeyEventArgs e)
    {
        if (bottomTab.Page == MovePad && e.Key == Key.Enter && e.Source is not Button)
            controller.ConfirmPutStone();
        else if (bottomTab.Page == Steps && e.Key is Key.Left or Key.Right && e.Source is not RezovEvBoard { TakesArrows: true } and not RezovEvBoard { IsAimed: true })
            Walk(isBackward: e.Key == Key.Left);
        else if (!controller.MovePutStone(e.Key))
            return;
        e.Handled = true;
    }

    /// <summary>The wheel, and while moves are looked at also the arrow keys. The controller knows whether looking back is allowed.</summary>
    void Walk(bool isBackward)
    {
        if (isBackward)
            controller.OneStepBackward();
        else
            controller.OneStepForward();
    }
}
