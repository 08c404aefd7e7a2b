/*
 * Replays a record on a board with comments, a judgement view and AI marks, and lets the user try
 * moves from the position shown. Taps, keys and sliders change the shared RecordTry or the
 * TrendView, whose Changed events set needsRedraw; OnLateUpdate then has RefreshBoard draw the
 * scene, so that several changes in one frame cost one drawing. Bind builds the parts and ends
 * with a first drawing of its own. A stone that waits for confirmation lives in
 * Record_PutStoneView, which needs RefreshBoard to call drawTempStone.
 */
using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.ChessBook;

namespace Mochuan.Client.Features.Records;

/// <summary>The older record scene: shows the record that <see cref="AppData"/> names. No button leads here; see <see cref="GoNotationPage"/>.</summary>
public sealed partial class Record_GameView : EventViewSceneBase
{
    /// <summary>The lists whose records have comments.</summary>
    static readonly ClickType[] CommentedLists = [ClickType.allnext, ClickType.jieshuo, ClickType.ainext, ClickType.zhibo, ClickType.person1];

    RezovEvBoard board = null!;
    StudyBoard stones = null!;
    StepRow steps = null!;
    TrendView trend = null!;
    JieShuoList comments = null!;
    RecordTopBar topBar = null!;
    Record_PutStoneView putStone = null!;
    bool needsRedraw, hasReachedEnd;

    public override string SceneName => SceneType.OlderRecordScene;

    public RecordTry Try { get; } = new();

    /// <summary>
    /// Read once, when the scene is created, so a later change of the record in AppData does not
    /// reach this scene.
    /// </summary>
    public long chessID { get; } = (long)AppData.Inst.Record.Id;

    static ChessbookRoom Room => RoomManage.getChessbookRoom;

    static XmlSetting Setting => XmlSetting.Inst;

    /// <summary>Leaves one thing at a time: the waiting stone, the trying, the judgement, the scene.</summary>
    public override void OnEscapeKeyBack()
    {
        if (putStone.IsWaiting)
            putStone.ResetConfirmState();
        else if (Try.isTry)
            Try.EndTry();
        else if (trend.IsTrend)
            trend.CloseTrend();
        else
            GoNotationController.Leave();
    }

    public void RefreshBoard()
    {
        // Cleared before the drawing, so that a Redraw raised by one of the calls below is kept
        // for the next late update.
        needsRedraw = false;
        var (move, moves) = (Try.curRound, Try.Mode.MoveCount);
        stones.Draw(Setting.m_HandleNumberWatch, Setting.m_WatchNumber, carriesStone: Try.isTry && !putStone.IsWaiting, Try.FirstNumbered);
        board.SetCoordinates(Setting.m_AxisWatchState);
        // Needed even when no stone waits, since this call also takes away the button beside a
        // stone that has been played or dropped.
        putStone.drawTempStone();
        steps.Show(move, moves, Try.isTry, trend.IsTrend);
        Root.Say("progressLabel", $"{StrUtil.GetStr("第{0}手", move)} / {moves}");
        // UsesBar is asked first: a waiting stone comes with a try, which Touch and Drag have
        // started, so with isTry in front the confirmation page would not show.
        Root.Pages("BottomBar").Page = putStone.UsesBar ? 2 : Try.isTry ? 1 : 0;
        comments.LoadJieShuo(JieShuoModel.AddChessBranch(Room, Try.Mode.GameRound));

        ShowTabs();
        // Called with the judgement open as well; then just the drawing of the marks is held back.
        var marks = Try.isTry ? ShowTryAi() : ShowRecordAi(move, moves);
        if (!trend.IsTrend)
            board.ShowBoardFloatLayer(marks, BoardSize.BS_19, bindEvent: true);
    }

    protected override void Bind(Template root)
    {
        GoNotationController.ChessBookInitBySGF();
        BindBoard(root);
        BindAi(root);
        topBar = Object.Add(new RecordTopBar(root, opensProfiles: () => report is null));
        comments = new JieShuoList(root.Child<Template>("RecordChat"));
        this.Listen(eEventType.GRANDSTAND_FGUI_ON_CLICK_REFER_BRANCH_ITEM, data => Try.CommentStartTry((ChatInfo)data[0]));
        this.Listen(eEventType.GRANDSTAND_FGUI_REFRESH_BOARD, _ => Redraw());
        this.Listen(eEventType.GAME_SETTING_IS_CHANGED, _ => Redraw());
        this.Listen(eEventType.EscapeKey, _ => OnEscapeKeyBack());

        // The button takes the same path as Escape. With a stone waiting in a try, it takes three
        // presses to leave: one for the stone, one for the try, one for the scene.
        root.OnClick("leave", OnEscapeKeyBack);
        root.OnClick("Set", SceneBottomFunctionHandler.SetClickHandler);
        root.OnClick("Newshare", () => Record_Share.ShowLinks(GetOrlenShareType));
        root.OnClick("share", () => Record_Share.ShowPicture(root, isReport: report is not null));
        root.Child<Button>("Newshare").IsVisible = !AppData.Inst.ThisVersionInReview;
        root.Child<Button>("share").IsVisible = GameUrlConfigManager.Inst.RecordShareFlag == 1;

        // The hint depends on a setting that is switched off right after, so the next opening does
        // not repeat it.
        if (Setting.m_ChessPrompt)
            MessageBox.ShowBox(StrUtil.GetStr("点击棋盘即可进行试下哦！"));
        Setting.m_ChessPrompt = false;
        Try.Mode.GoTo(1);
        RefreshBoard();
    }

    protected override void OnLateUpdate()
    {
        if (needsRedraw)
            RefreshBoard();
    }

    void Redraw() => needsRedraw = true;

    void BindBoard(Template root)
    {
        board = root.Child<RezovEvBoard>("board");
        stones = new StudyBoard(board, Try.Mode);
        trend = Object.Add(new TrendView(board, root.Child<Template>("theTrendPanel")));
        trend.Changed += Redraw;
        this.Listen(eEventType.PosJudge_Close_ReocrdGameScene, _ => trend.CloseTrend());
        // A judgement belongs to the position it was asked for, so a change of the try closes it.
        Try.Changed += trend.CloseTrend;
        Try.Changed += Redraw;
        this.Listen(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_NODE, OnClickBoard);
        this.Listen(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_SPECIAL_NODE, OnClickBoard);

        // A waiting stone takes the arrow keys before the step row does.
        steps = new StepRow(root, board, Try.Mode.Step, OnNormalSliderValueChanged);
        // Comes after the trend view, which it asks on each press whether a judgement is open.
        putStone = new Record_PutStoneView(root, board, Try, trend, Redraw);
        this.Listen(eEventType.RECORD_FUNCTION_WIDGET_SLIDER_ON_VALUE_CHANGED, OnSliderEvent);
        steps.TryClicked += () => (Try.isTry ? (Action)Try.EndTry : Try.StartTry)();
        steps.JudgeClicked += OnTrend;
        root.Child<Template>("StepRow").OnClick("FastForwardBtn", Try.SpeedUpBackward);
        root.Child<Template>("StepRow").OnClick("FastrewindBtn", Try.SpeedUpForward);
        root.OnClick("ToFirstStep", Try.ToFirstStep);
        root.OnClick("ToLastStep", Try.ToLastStep);
        root.OnClick("try_close", Try.EndTry);
    }

    void OnClickBoard(object[] data)
    {
        // A window above the scene may have a board of its own, and a dragged stone is no tap.
        if (AppUIManager.Inst.HasPanel || putStone.canDrag)
            return;
        // A tap on an open judgement just closes it and puts no stone. Otherwise the patterns
        // decide: a lone RowCol is a stone to try, a special node with KatagoData opens its line,
        // and whatever fits neither goes one move on.
        if (trend.IsTrend)
            trend.CloseTrend();
        else if (data is [RezovEvBoard.RowCol point])
            putStone.Touch(point.row, point.col);
        else if (data is [SpecialNode { data: KatagoData line }])
            Try.CreatOrlenBranch(line);
        else
            Try.Mode.Step(1);
    }

    /// <summary>A <see cref="SliderWidget"/> names a share of the record, which may fall just short of a move.</summary>
    void OnSliderEvent(object[] data)
    {
        // The cast cuts off the fraction, hence the small addition. With 250 moves, a share of
        // 0.99599 gives 248.9975 and would land on move 248; with .0001 added it gives 249.0225
        // and lands on 249.
        if (data is [SliderEvent { Type: SliderType.RecordNormal } moved] && !Try.isTry)
            OnNormalSliderValueChanged((int)((moved.Value + .0001) * Try.Mode.MoveCount));
    }

    void OnNormalSliderValueChanged(int move)
    {
        // Tested before the flag is set below, so the first arrival at the last move is silent and
        // the next one brings the notice.
        if (move == Try.Mode.MoveCount && hasReachedEnd)
            TryMode.TellLastMove();
        hasReachedEnd |= move == Try.Mode.MoveCount;
        Try.Mode.GoTo(move);
    }

    /// <summary>The end of a game that was counted under the Chinese rule is judged by area, all else by territory.</summary>
    void OnTrend()
    {
        if (trend.IsTrend)
        {
            trend.CloseTrend();
            return;
        }
        // The waiting stone is not yet part of the position that is judged, so it goes before the
        // judgement is shown.
        putStone.ResetConfirmState();
        var (shown, game, players) = (Try.Mode.GetChessData, Room.gameInfo, AppData.Inst.pcChessbookPlayerInfo);
        // All five conditions must hold. The same game seen one move before its end, or with a try
        // begun, gives false.
        var byArea = game.rule.IsChinaRule && game.wonPoints > 0 && AppData.Inst.Chess_Recoder_Result == 0 && !Try.isTry && shown.IsLastRound;
        trend.ShowTrend(ChinaPosJudgeRspStruct.PosJudgeRequest(shown.board, game.rule, byArea), shown.board.size, players.whiteName, players.blackName);
    }
}
