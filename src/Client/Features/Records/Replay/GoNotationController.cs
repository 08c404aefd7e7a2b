using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.ChessBook;

namespace Mochuan.Client.Features.Records;

/// <summary>The replay page: shows a stored record, move by move.</summary>
public sealed partial class GoNotationController(GoNotationPage view) : Component
{
    /// <summary>The controller of the page while it is open.</summary>
    public static GoNotationController? Instance => (SceneMgr.Inst.CurrentScene as GoNotationPage)?.Controller;

    public static ChessbookRoom GetOriginRoom => RoomManage.getChessbookRoom;

    public TryMode Try { get; } = new(() => GetOriginRoom);

    /// <summary>The board is drawn anew once the frame is over.</summary>
    public bool NeedReRefreshBoard { get; set; }

    public int CurRoundNumInt => Try.CurRoundNumInt;

    /// <summary>Broadcast, commented and tournament games come with a commentary.</summary>
    public static bool IsJieshuo => RecordHeader.IsJieshuo(Opened.GameType);

    static OpenedRecord Opened => AppData.Inst.Record;

    static GameRule Rule => GetOriginRoom.gameInfo.rule;

    static XmlSetting Setting => XmlSetting.Inst;

    /// <summary>Shows the record on the page that is open or on a new one. It is loaded on return.</summary>
    /// <param name="from">The list of AI reports that the page leads back to.</param>
    public static void Open(OpenedRecord record, ChessReportType from = ChessReportType.NULL)
    {
        (AppData.Inst.Record, AppData.Inst.ReportRoomType) = (record, from);
        var wasOpen = Instance is not null;
        AppUIManager.Inst.CreatSceneUI(SceneType.RecordScene);
        if (wasOpen)
            Msgs.Inst.Fire(eEventType.GRANDSTAND_FGUI_REFRESH_ALL_UI_STATUS);
    }

    public void RefreshBoard() => NeedReRefreshBoard = true;

    public void OnBackBtnClick() => Leave();

    /// <summary>Leads back to where the record was opened from.</summary>
    public static void Leave()
    {
        if (AppData.Inst.ReportRoomType == ChessReportType.AiCoach)
            AiCoach.AiCoachInfoView.ReturnFromRecordScene();
        else if (AppData.Inst.ReportRoomType != ChessReportType.NULL)
            Ai.NewOrlenScorePanel.OpenList(AppData.Inst.ReportRoomType);
        else if (Opened.IsFupan)
            AppUIManager.Inst.CreatSceneUI(SceneType.GameChoiceScene);
        else
            NewChessBookListView.ShowAgain();
    }

    public void OnNormalSliderValueChanged(int move) => Try.SlideTo(move);

    /// <summary>Judges the position shown, or takes the judgement away again.</summary>
    public void OnClickTrend()
    {
        var players = Opened.Players;
        if (view.Trend.IsTrend)
            view.Trend.CloseTrend();
        else
            view.Trend.ShowTrend(Try.GetChessData.board, Rule, Opened.Id.ToString(CultureInfo.InvariantCulture), players.whiteName, players.blackName);
    }

    public void RealRreshBoard()
    {
        NeedReRefreshBoard = false;
        view.Board.Draw(Setting.m_HandleNumberWatch, Setting.m_WatchNumber, carriesStone: Try.isTry);
        view.ShowTry(Try);
        if (IsJieshuo)
            view.LoadJieShuo(JieShuoModel.AddChessBranch(GetOriginRoom, Try.GameRound));
        DrawReview();
        DrawTakens();
        DrawLeftZodere();
    }

    protected override void OnCreated()
    {
        Try.Changed += view.Trend.CloseTrend;
        Try.Changed += RefreshBoard;
        view.Trend.Changed += RefreshBoard;
        this.Listen(eEventType.GRANDSTAND_FGUI_SHIXIA_BOARD, _ => OnShiXiaBranch());
        this.Listen(eEventType.GRANDSTAND_CREATE_NEW_LIVE_GAME, _ => RefreshBoard());
        this.Listen(eEventType.GRANDSTAND_FGUI_ON_CLICK_REFER_BRANCH_ITEM, data => Try.OpenRefbranch((ChatInfo)data[0]));
        this.Listen(eEventType.GRANDSTAND_FGUI_REFRESH_ALL_UI_STATUS, _ => ResetAllStatus());
        this.Listen(eEventType.GRANDSTAND_FGUI_REFRESH_UI, _ => UpdateUIDisplay());
        this.Listen(eEventType.GRANDSTAND_FGUI_REFRESH_BOARD, _ => RefreshBoard());
        this.Listen(eEventType.GAME_SETTING_IS_CHANGED, _ => RefreshBoard());
        view.Ai.KnownAt = round => Review.Model.GaojiWinrate.GetWinRateByRound(round)?.Candidates();
        ResetAllStatus();
    }

    protected override void OnLateUpdate()
    {
        if (NeedReRefreshBoard)
            RealRreshBoard();
    }

    /// <summary>Begins anew with the record to show. Nothing of a former record stays.</summary>
    void ResetAllStatus()
    {
        view.Board.Forget();
        Try.ChangeTryStatus(TryStatus.TS_LIVE);
        view.Trend.CloseTrend();
        ChessBookInitBySGF();
        BeginReview();
        UpdateUIDisplay();
        view.ShowKind(IsJieshuo, Rule.additionRuleType);
        RealRreshBoard();
    }

    internal static void ChessBookInitBySGF()
    {
        var (record, game) = (new ChessData(), new Game());
        if (!CSGF.LoadSGF(Opened.Path, record, game))
        {
            record.Init();
            NewAlert.ShowAlert(StrUtil.GetStr("棋谱读取失败"), AlertType.Ok);
        }
        GetOriginRoom.SetChessbookData(game, record);
    }

    void OnShiXiaBranch()
    {
        if (!Try.isTry)
            Try.OnClickTry();
    }

    public void OnClickPoint(RezovEvBoard.RowCol point)
    {
        if (point.color == 0)
            view.Board.PutStone(point.row, point.col, ColorInRun());
    }
}
