using Mochuan.Client.Features.Chat;

namespace Mochuan.Client.Features.Live;

/// <summary>What the board shows, and the ways through the moves.</summary>
public sealed partial class GrandStandController
{
    readonly DoubleTap taps = new();

    /// <summary>How many moves the watched game has.</summary>
    public static int MoveCount => LiveRecord.setPiece.mainBranch.size;

    public TryMode Try { get; } = new(() => RoomManage.getLiveRoom);

    public void OnNormalSliderValueChanged(int move) => Try.SlideTo(move);

    /// <summary>Shows a move of the game itself, whatever was being tried.</summary>
    public void ShowMove(int move)
    {
        Try.ChangeTryStatus(TryStatus.TS_LIVE);
        Try.GoTo(move);
    }

    /// <summary>Judges the position shown, or takes the judgement away again.</summary>
    public void OnClickTrend()
    {
        if (view.Trend.IsTrend)
            view.Trend.CloseTrend();
        else
            view.Trend.ShowTrend(Try.GetChessData.board, Game.rule, Info.ChessID, Describe(Game.whitePlayer).Name, Describe(Game.blackPlayer).Name);
        RealRreshBoard();
    }

    void ListenToTheBoard()
    {
        Try.Changed += view.Trend.CloseTrend;
        Try.Changed += () => NeedReRefreshBoard = true;
        view.Trend.Changed += () => NeedReRefreshBoard = true;
        this.Listen(eEventType.GRANDSTAND_FGUI_ON_CLICK_REFER_BRANCH_ITEM, data =>
        {
            // The commentary stays in sight beside its variation.
            wantsAiCard = false;
            Try.OpenRefbranch((ChatInfo)data[0]);
        });
    }

    void BackToTheGame()
    {
        view.Board.Forget();
        Try.ChangeTryStatus(TryStatus.TS_LIVE);
        view.Trend.CloseTrend();
    }

    /// <summary>On the running game it takes a double tap to begin trying moves.</summary>
    public void OnClickPoint(RezovEvBoard.RowCol point)
    {
        if (point.color != 0 || LiveInfo.IsGuessNextHandRoom)
            return;
        view.Trend.CloseTrend();
        if (Try.isTry || taps.IsDoubleClickBoard(World.Time))
            view.Board.PutStone(point.row, point.col);
    }

    void RealRreshBoard()
    {
        view.Board.Draw(XmlSetting.Inst.m_HandleNumberWatch, XmlSetting.Inst.m_WatchNumber, carriesStone: Try.isTry);
        if (Tab is LiveTab.Winrate or LiveTab.Blunders)
            ShowWinrate(Try.GameRound);
        else if (Tab == LiveTab.Commentary)
            view.LoadJieShuo(JieShuoModel.AddChessBranch(RoomManage.getLiveRoom, Try.GameRound));
        view.ShowTry(Try, withAiCard: DrawAiCard());
    }
}
