namespace Mochuan.Client.Features.Lad;

/// <summary>Study mode: a problem of the bank, to solve again at leisure, to try moves on, or to see answered.</summary>
public sealed class ZadaruvQuestionStudyView : EventViewSceneBase
{
    const int FewMoves = 5, AllMoves = 0;

    readonly WheelNotches wheel = new();
    ZadaruvStudyPutStoneCtrl putStone = null!;
    bool isAsking, isDecided;

    enum BottomBarStatus
    {
        Default,
        ConfirmPutStone,
        TryPutStone,
        SeeAnswer,
    }

    public override string SceneName => SceneType.QuestionStudyScene;

    public ZadaruvRoom Room => putStone.Board.Room;

    static ZadaruvQuestionBankData Data => ZadaruvQuestionBankData.Inst;

    /// <summary>Where the user is with his moves. An answer that comes when he has gone on takes none of them away.</summary>
    (bool, int, bool) Place => (Room.IsTry, Room.Problem.m_editBranch.viewRound, putStone.IsWaiting);

    bool ShowsSteps => Room.IsTry || Room.IsSeeAnswer;

    /// <summary>Step by step: a waiting stone, the tried moves, the answer, and then the problem.</summary>
    public override void OnEscapeKeyBack()
    {
        if (putStone.IsWaiting)
            putStone.CancenlPutStone();
        else if (Room.IsTry)
            StopTry();
        else if (Room.IsSeeAnswer)
            Init();
        else
            Leave();
    }

    protected override void Bind(Template root)
    {
        var board = new MatrixBoard(root.Child<RezovEvBoard>("board")) { ShowCoordinate = XmlSetting.Inst.m_AxisWatchState };
        putStone = Object.Add(new ZadaruvStudyPutStoneCtrl(board));
        putStone.Changed += ShowState;
        putStone.Answered += isRight =>
        {
            isDecided = true;
            Tips.Show(StrUtil.GetStr(isRight ? "恭喜你，答对了!" : "答错了，请再想想"));
            if (isRight)
                Data.ReportSolved(Data.curDoingQuestion);
        };
        root.Say("title", ZadaruvQuestionBankData.TitleOf(Data.curDoingQuestion));
        root.OnClick("backBtn", Leave);
        root.OnClick("SettingBtn", Entrances.Open.Settings);
        root.OnClick("ConfirmBtn", putStone.ConfirmPutStone);
        root.OnClick("ReTryBtn", Init);
        root.OnClick("EndSeeAnswerBtn", Init);
        root.OnClick("SeeAnswerBtn", SeeAnswer);
        root.OnClick("StartTryBtn", StartTry);
        root.OnClick("StopTryPutStoneBtn", StopTry);
        root.OnClick("backQuickStepBtn", () => Step(Room.Backward(AllMoves)));
        root.OnClick("backOneStepBtn", () => Step(Room.Backward(1)));
        root.OnClick("forwardOneStepBtn", () => Step(Room.Forward(1)));
        root.OnClick("forwardQuickStepBtn", () => Step(Room.Forward(FewMoves)));
        board.View.PointerWheelChanged += OnWheel;
        root.AddHandler(InputElement.KeyDownEvent, OnKey, RoutingStrategies.Tunnel);
        this.Listen(eEventType.GAME_SETTING_IS_CHANGED, _ => board.ShowCoordinate = XmlSetting.Inst.m_AxisWatchState);
        Init();
        CountViews();
    }

    static void Leave() => AppUIManager.Inst.CreatSceneUI(SceneType.ZadaruvQuestionScene);

    void Init()
    {
        isDecided = false;
        putStone.Board.InitBoard(Data.curDoingQuestion.chessbook ?? "");
        Root.Say("task", StrUtil.GetStrVariable(Room.GetCurComment()));
        Resume(takesTaps: true);
    }

    void StartTry()
    {
        if (putStone.IsReplying)
            return;
        if (Room.IsSeeAnswer)
            putStone.GoToSeeAnswerTryPutStoneStatus();
        else
            Room.StartTry();
        Resume(takesTaps: true);
    }

    void StopTry()
    {
        Room.StopTry();
        Resume(takesTaps: !Room.IsSeeAnswer && !isDecided);
    }

    void Resume(bool takesTaps)
    {
        putStone.CanClickBoard = takesTaps;
        putStone.Reset();
        // The clicked button has vanished, and the keys would reach nobody.
        if (ShowsSteps)
            putStone.Board.View.Focus();
    }

    /// <summary>A waiting stone keeps the arrows, and so does one that they carry over the board.</summary>
    void OnKey(object? sender, KeyEventArgs e)
    {
        if (!ShowsSteps || putStone.IsWaiting || putStone.Board.View.TakesArrows || e.Key is not (Key.Left or Key.Right))
            return;
        Step(e.Key == Key.Left ? Room.Backward(1) : Room.Forward(1));
        e.Handled = true;
    }

    void OnWheel(object? sender, PointerWheelEventArgs e)
    {
        if (wheel.Turn(e) is not 0 and var notches && ShowsSteps)
            Step(notches < 0 ? Room.Backward(-notches) : Room.Forward(notches));
    }

    void Step(bool hasMoved)
    {
        if (hasMoved)
            putStone.Reset();
    }

    async void CountViews()
    {
        if (await GameLdvsRecordCommand.GetRemainViewAnswerCountRequest(this).Quietly() is not { Reply: { } views })
            return;
        Data.ShowedAnswerList = views.viewed_eid;
        Root.Child<Badge>("viewsLeft").Count = views.remain_count ?? 0;
    }

    async void SeeAnswer()
    {
        if (isAsking)
            return;
        if (!Data.ShowedAnswerList.Contains((int)(Data.curDoingQuestion.eid ?? 0)))
        {
            (isAsking, var asked) = (true, Place);
            var answer = await GameLdvsRecordCommand.GetShowAnswerLimitRequest(this, Data.curDoingQuestion);
            isAsking = false;
            if (answer.Reply is not { } reply)
                return;
            CountViews();
            if (reply.remain_count is not > 0 || asked != Place)
            {
                Tips.Show(StrUtil.GetStr(reply.remain_count > 0 ? "可以查看答案了" : "今天看答案数已超过限制。"));
                return;
            }
        }
        Room.StopTry();
        Room.SeeAnswer();
        Resume(takesTaps: !Room.IsSeeAnswer);
    }

    void ShowState()
    {
        Root.Pages("BottomBarStatus").Page = (int)(putStone.IsWaiting ? BottomBarStatus.ConfirmPutStone
            : Room.IsTry ? BottomBarStatus.TryPutStone
            : Room.IsSeeAnswer ? BottomBarStatus.SeeAnswer : BottomBarStatus.Default);
        Root.SetGObjectVisble("StateTipText", Room.IsTry);
        Root.SetGObjectVisble("tryStepBtns", ShowsSteps);
    }
}
