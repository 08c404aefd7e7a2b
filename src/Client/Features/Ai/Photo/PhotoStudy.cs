/*
 * Ties the recognised board, kept as a game in room, to trying moves, AI study and counting.
 * TryMode decides which position is shown, and the board, the step row and the AI card all work on
 * that one mode. A change of mode closes the count and marks the page for a redraw, which
 * OnLateUpdate carries out. Studying needs to know who is to move, so WithColor asks for the
 * colour before the first tried move or AI request. ShowBoard starts it all over for a new photo.
 */
namespace Mochuan.Client.Features.Ai;

/// <summary>The result page of the photo screen: the recognised board, its count, the moves tried on it and the AI's card.</summary>
public sealed class PhotoStudy(Template root) : Component
{
    readonly ChessbookRoom room = new();
    readonly DoubleTap taps = new();
    TryMode mode = null!;
    RezovEvBoard slab = null!;
    StudyBoard board = null!;
    StepRow steps = null!;
    AiStudy ai = null!;

    /// <summary>Who is to move on the recognised board; none until the user has said so.</summary>
    StoneColor first;

    /// <summary>
    /// isJudging holds from the request for a count until CloseTrend, so also while the finished
    /// count is shown. needsRedraw gathers several changes into a single redraw.
    /// </summary>
    bool isStudying, isJudging, needsRedraw;

    /// <summary>Counts the judgements asked for and closed: an answer is for the position that was shown when it was asked for.</summary>
    int turn;

    /// <summary>
    /// The AI card is offered for 19 by 19 boards only; on other sizes moves can still be tried.
    /// </summary>
    bool HasAi => isStudying && room.gameInfo.rule.boardSize == BoardSize.BS_19;

    /// <summary>Begins anew with this board, and has it counted.</summary>
    public void ShowBoard(RecognisedBoard recognised)
    {
        var (game, record) = (new Game { rule = recognised.ToRule() }, new ChessData());
        record.Init(game.rule);
        // Leaves any trial on the previous board before the room gets the new record.
        mode.ChangeTryStatus(TryStatus.TS_LIVE);
        room.SetChessbookData(game, record);
        (first, isStudying) = (StoneColor.SC_NONE, true);
        LogRecognitionSgfData(record, recognised);
        board.Forget();
        // Sets isJudging before it waits for the server, so the redraw that follows already shows
        // the counting note.
        ShowTrendView();
        OnRefresh();
        slab.Focus();
    }

    /// <param name="owners">Of each point, 19 to a row on any board.</param>
    /// <param name="count">Black's stones and territory.</param>
    public void SetTrendView(string owners, string count)
    {
        slab.ShowTrendPoints(owners, room.gameInfo.rule.boardSize);
        root.Say("blackRoundNum", count);
        root.Say("RoundUnit", StringHelper.WithoutNumber(UIHelper.CountsStones ? "{0}子" : "{0}目", count));
        root.Child<TextBlock>("judgeorlenTips").IsVisible = mode.CurRoundNumInt > 0;
        root.Pages("isCounted").Page = 1;
    }

    protected override void OnCreated()
    {
        // Created first, because the board, the step row and the AI study below take it in their
        // constructors.
        mode = new TryMode(() => room, new RefBookRoom());
        slab = root.Child<RezovEvBoard>("fairyGoBoardCom");
        Object.Add(new Skins.SkinnedBoard(slab, ChessBoardSkinType.Photo)).Dress();
        board = new StudyBoard(slab, mode);
        steps = new StepRow(root, slab, mode.Step, mode.GoTo, leapsToEnds: true);
        ai = Object.Add(new AiStudy(root.Child<Template>("katagoview"), slab, mode, () => room, CloseTrend));
        ai.Controller.OrlenScene = pos_judge_svr.SceneType.ST_PHOTO;
        // An AI request passes through WithColor, and goes on only once the colour is known.
        ai.Controller.BeforeRequest = WithColor;
        steps.TryClicked += OnClickTryBtn;
        steps.JudgeClicked += OnClickTrend;
        // A count belongs to one position, so it has to go as soon as the mode changes.
        mode.Changed += CloseTrend;

        root.OnClick("blackTryBtn", () => BeginWith(StoneColor.SC_BLACK));
        root.OnClick("whiteTryBtn", () => BeginWith(StoneColor.SC_WHITE));
        root.OnClick("StopTryInKataGoBtn", mode.StopAiStudy);
        slab.PointTapped += OnBoardClick;
    }

    protected override void OnLateUpdate()
    {
        if (needsRedraw)
            OnRefresh();
    }

    void LogRecognitionSgfData(ChessData record, RecognisedBoard recognised) => Log.Info(
        $"PhotoRecognition SGF boardsize={recognised.Size} QiChuan={recognised.QiChuan}\n"
        + ReqKatagoParam.CreateOrleneParm(record, room.gameInfo.rule, setUpAsMoves: true).pieces);

    void OnRefresh()
    {
        needsRedraw = false;
        board.Draw(XmlSetting.Inst.m_HandleNumberWatch, XmlSetting.Inst.m_WatchNumber, carriesStone: mode.isTry);
        steps.Show(mode.CurRoundNumInt, mode.MoveCount, isStudying, isJudging);
        steps.TryText = StrUtil.GetStr(room.gameInfo.rule.boardSize == BoardSize.BS_19 ? "研究" : "试下");
        root.Pages("isTry").Page = mode.isTry ? 1 : 0;
        root.Say("StudyNote", StrUtil.GetStr(isJudging ? "正在数子…" : mode.isTry ? "试下中" : "双击棋盘开始试下"));
        root.Child<Stone>("ToMove").Color = (int)mode.GetChessData.board.currStone;
        root.Child<Button>("StopTryInKataGoBtn").IsVisible = mode.IsInVariation;
        root.Child<RadioButton>("blackTryBtn").IsChecked = first == StoneColor.SC_BLACK;
        root.Child<RadioButton>("whiteTryBtn").IsChecked = first == StoneColor.SC_WHITE;
        root.Child<Control>("topBtnGroup").IsVisible = isStudying;
        root.Child<Template>("katagoview").IsVisible = HasAi;
        // Null clears the card, so no candidates remain from an earlier trial.
        if (HasAi && mode.isTry)
            ai.Draw(withMarks: !isJudging);
        else
            ai.View.ShowKatago(null);
    }

    /// <summary>Drops what was tried, and begins at the recognised board with this colour.</summary>
    void BeginWith(StoneColor color)
    {
        (first, isStudying) = (color, true);
        // The order matters: back to the live record, then the colour is forced on the room's
        // record, and only then does the trial begin from it.
        mode.ChangeTryStatus(TryStatus.TS_LIVE);
        room.GetChessData().setCurrStone(color, force: true);
        mode.ChangeTryStatus(TryStatus.TS_AI_TRY);
    }

    void WithColor(Action goOn)
    {
        // Runs goOn at once when the colour is known. Otherwise it waits for the choice, and
        // closing the window without one drops the action.
        if (first != StoneColor.SC_NONE)
        {
            goOn();
            return;
        }
        AppUIManager.Inst.OpenFGUIByWindow(new NextPieceColorView(color =>
        {
            BeginWith(color);
            goOn();
        }));
    }

    void OnClickTryBtn()
    {
        isStudying = !isStudying;
        // Without a known colour the mode stays live, even when studying is switched on; the first
        // move or AI request will ask for it.
        mode.ChangeTryStatus(isStudying && first != StoneColor.SC_NONE ? TryStatus.TS_ORIGIN : TryStatus.TS_LIVE);
        // Called here as well as through mode.Changed, because isStudying has changed and the page
        // must be redrawn in any case.
        CloseTrend();
    }

    void OnBoardClick(RezovEvBoard.RowCol point)
    {
        // Outside a trial a single tap does nothing and a double tap starts one; within a trial
        // each tap tries a move.
        if (!mode.isTry && !taps.IsDoubleClickBoard(World.Time))
            return;
        WithColor(() =>
        {
            isStudying = true;
            board.PutStone(point.row, point.col);
        });
    }

    void OnClickTrend()
    {
        if (isJudging)
            CloseTrend();
        else
            ShowTrendView();
    }

    async void ShowTrendView()
    {
        // Raises turn before it is noted in asked. If that gives 5 and the user steps to another
        // move while waiting, turn becomes 6 and the late answer is dropped.
        CloseTrend();
        isJudging = true;
        var asked = turn;
        var judgement = await PhotoCommand.SendTrendReq(mode.GetChessData.board).For(this);
        // Whoever raised turn has already reset the page or begun a new count, so nothing may be
        // touched here.
        if (asked != turn)
            return;
        if (judgement is var (owners, count))
        {
            SetTrendView(owners, count);
            return;
        }
        CloseTrend();
        Tips.TellNoAnswer();
    }

    void CloseTrend()
    {
        (isJudging, needsRedraw) = (false, true);
        // Makes the answer to any request still under way out of date.
        turn++;
        slab.HideAllTrendPoint();
        root.Pages("isCounted").Page = 0;
    }
}
