namespace Mochuan.Client.Features.Lad;

/// <summary>The practice screen: one problem of the current run on the board, to solve, to study or to see answered.</summary>
/// <param name="challenge">The challenge that is running or being looked at again; null for plain practice.</param>
public sealed class LadPractice(SiHuoTiChallengeStatus status = SiHuoTiChallengeStatus.unKnow, ChallengeResult? challenge = null) : FGUIWindowBaseView
{
    readonly WheelNotches wheel = new();
    readonly HeldKey enter = new();
    LadPracticeController controller = null!;
    ChallengeRun? run;
    Pages c1 = null!;

    public BoardView Board { get; private set; } = null!;

    protected override string TemplateAddress => "ui://LADPractice/LADPractice";

    /// <summary>The answer is shown, or the problem is being studied.</summary>
    bool ShowsSteps
    {
        get => c1.Page == 1;
        set
        {
            // The button that was used has vanished, or has led to another problem.
            Root.Child<RezovEvBoard>("board").Focus();
            c1.Page = value ? 1 : 0;
        }
    }

    bool IsSolved => Root.Pages("verdict").Page == 1;

    /// <summary>Escape ends the study, or hides the answer, before it leaves the problem.</summary>
    public override void Back()
    {
        if (ShowsSteps)
            controller.ResetBoard();
        else
            Leave();
    }

    /// <summary>Shows a problem at its start, ready to be solved.</summary>
    public void InItBoard(Exercises problem, int index)
    {
        ShowsSteps = false;
        ShowVerdict(null);
        Board.IsShowRound = true;
        Board.LoadSgf(problem.ChessBook);
        Board.SetPutType(StoneType.Lad);
        Root.Child<Stone>("sente").Color = (int)Board.Model.Board.currStone;
        Root.Say("xianText", problem.KnowledgeDesc);
        Root.Say("titleText", challenge is null
            ? problem.LevelDesc + StrUtil.GetStr("({0}题)", problem.Eid)
            : StrUtil.GetStr("{0}{1}闯关", challenge.level, problem.LevelDesc)
                + StrUtil.GetStr("({0}题)", $"{index + 1}/{challenge.challengeResultInfos.Count}"));
    }

    /// <summary>Swaps the buttons for the row that steps through the moves.</summary>
    public void ShowSteps(bool isAnswer)
    {
        ShowsSteps = true;
        ShowVerdict(null);
        Root.Child<Button>("guanbi").Content = StrUtil.GetStr(isAnswer ? "关闭答案" : "关闭研究");
        Root.Say("infoText", StrUtil.GetStr(isAnswer ? "按手数看正解，可以逐步回放。" : "黑白轮流落子，不判对错。"));
    }

    public void ShowVerdict(bool? isRight) => Root.Pages("verdict").Page = isRight switch { null => 0, true => 1, false => 2 };

    /// <summary>The free answers that are left; members have no count.</summary>
    public void ViewAnswerInfo() =>
        Root.Child<Badge>("Count").Count = User.isAnyVip || challenge is not null ? 0 : PracticeTypeController.Inst.ViewCount;

    public void ShowCountdown(double secondsLeft, int seconds)
    {
        // In steps of a fifth of a second, so that the bar does not keep the window drawing.
        Root.Child<ProgressBar>("challengeProgress").Value = 100 * Math.Ceiling(secondsLeft * 5) / 5 / seconds;
        Root.Say("times", StrUtil.GetStr("{0}S", (int)secondsLeft));
    }

    public void ShowResults(ChallengeResult result, int current) =>
        Root.Child<ItemsControl>("resultList").ShowRows(result.challengeResultInfos.Index(), "ui://LADPractice/ResultItem", (cell, entry) =>
        {
            cell.Say("number", $"{entry.Index + 1}");
            cell.Pages("result").Page = (int)entry.Item.result;
            cell.Pages("isCurrent").Page = entry.Index == current ? 1 : 0;
        });

    protected override void Bind(Template root)
    {
        c1 = root.Pages("c1");
        root.Pages("Challenge").Page = (int)status;
        root.Say("passMark", challenge?.PassMark ?? "");
        BindBoard(root.Child<RezovEvBoard>("board"));
        controller = Object.Add(new LadPracticeController(this, status));
        if (status == SiHuoTiChallengeStatus.ing)
            run = Object.Add(new ChallengeRun(this, controller, challenge!));

        root.OnClick("backbutton", Leave);
        root.OnClick("share", () => controller.ShareOpen(forAnswer: false));
        root.OnClick("setting", Entrances.Open.Settings);
        root.OnClick("resetBtn", controller.ResetBoard);
        root.OnClick("guanbi", controller.ResetBoard);
        root.OnClick("studyBtn", controller.Study);
        root.OnClick("answerBtn", controller.AskForAnswer);
        root.OnClick("lastBtn", controller.YinZhiLastExercise);
        root.OnClick("nextBtn", controller.YinZhiNextExercise);
        root.OnClick("first", () => Board.Backward(-1));
        root.OnClick("up", () => Board.Backward(1));
        root.OnClick("next", () => Board.Forward(1));
        root.OnClick("last", () => Board.Forward(-1));
        Layer.AddHandler(InputElement.KeyDownEvent, OnKey, RoutingStrategies.Tunnel);
        Layer.AddHandler(InputElement.KeyUpEvent, OnKeyUp, RoutingStrategies.Tunnel);
        UserInfoData.Inst.Watch(this, ViewAnswerInfo);
    }

    void Leave()
    {
        if (run is null)
            Close();
        else
            run.AskToQuit();
    }

    void BindBoard(RezovEvBoard board)
    {
        Board = new(board);
        Board.Setline(XmlSetting.Inst.m_AxisWatchState);
        Board.Refreshed += () =>
        {
            // A move without a comment leaves the task standing.
            if (!ShowsSteps && Board.Model.Room.GetCurrentComment() is var comment && (comment != "" || Board.Model.Board.DisPlayRound == 0))
                Root.Say("infoText", StrUtil.GetStrVariable(comment));
        };
        board.PointerWheelChanged += OnWheel;
        WhenDestroyed(Board.StopPutStone);
        this.Listen(eEventType.GAME_SETTING_IS_CHANGED, _ => Board.Setline(XmlSetting.Inst.m_AxisWatchState));
        board.PointTapped += point => Board.PutStone(point.col, point.row);
    }

    void OnKey(object? sender, KeyEventArgs e)
    {
        var steps = ShowsSteps && e.Source is not RezovEvBoard { TakesArrows: true };
        Action? action = e.Key switch
        {
            Key.Left when steps => () => Board.Backward(1),
            Key.Right when steps => () => Board.Forward(1),
            Key.Home when steps => () => Board.Backward(-1),
            Key.End when steps => () => Board.Forward(-1),
            Key.PageUp when run is null => controller.YinZhiLastExercise,
            Key.PageDown when run is null => controller.YinZhiNextExercise,
            // The Enter that played the last stone may still be held.
            Key.Enter when enter.Press() && run is null && IsSolved && e.Source is RezovEvBoard => controller.YinZhiNextExercise,
            _ => null,
        };
        action?.Invoke();
        e.Handled = action is not null;
    }

    void OnKeyUp(object? sender, KeyEventArgs e)
    {
        if (e.Key == Key.Enter)
            enter.Release();
    }

    void OnWheel(object? sender, PointerWheelEventArgs e)
    {
        var notches = wheel.Turn(e);
        if (ShowsSteps && notches < 0)
            Board.Backward(-notches);
        else if (ShowsSteps && notches > 0)
            Board.Forward(notches);
    }
}
