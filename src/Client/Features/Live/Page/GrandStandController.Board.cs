using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.Play;
using Mochuan.Client.Features.Study;

namespace Mochuan.Client.Features.Live;

/// <summary>What the board shows, and the ways through the moves.</summary>
public sealed partial class GrandStandController
{
    const double DoubleTapSeconds = 0.6;

    /// <summary>The position drawn last: only another one is heard.</summary>
    string? drawn;

    double firstTap = double.NegativeInfinity;

    /// <summary>How many moves the watched game has.</summary>
    public static int MoveCount => LiveRecord.setPiece.mainBranch.size;

    public TryMode Try { get; } = new(() => RoomManage.getLiveRoom);

    public void OnNormalSliderValueChanged(int move)
    {
        if (move == Try.MoveCount)
            TryMode.TellLastMove();
        Try.GoTo(move);
    }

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
            view.Trend.ShowTrend(
                Try.GetChessData.board, Game.rule, Info.ChessID, Info.GetLivePlayerShowName(Game.whitePlayer), Info.GetLivePlayerShowName(Game.blackPlayer));
    }

    void ListenToTheBoard()
    {
        Try.Changed += view.Trend.CloseTrend;
        Try.Changed += () => NeedReRefreshBoard = true;
        view.Trend.Changed += () => NeedReRefreshBoard = true;
        this.Listen(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_NODE, data => OnClickPoint((RezovEvBoard.RowCol)data[0]));
        this.Listen(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_SPECIAL_NODE, data => OnClickOrlenPoint((SpecialNode)data[0]));
        this.Listen(eEventType.GRANDSTAND_FGUI_ON_CLICK_REFER_BRANCH_ITEM, data => Try.OpenRefbranch((ChatInfo)data[0]));
    }

    void BackToTheGame()
    {
        drawn = null;
        Try.ChangeTryStatus(TryStatus.TS_LIVE);
        view.Trend.CloseTrend();
    }

    /// <summary>On the running game it takes a double tap to begin trying moves.</summary>
    void OnClickPoint(RezovEvBoard.RowCol point)
    {
        if (point.color != 0 || AppUIManager.Inst.HasPanel)
            return;
        view.Trend.CloseTrend();
        var isTrying = Try.isTry || World.Time - firstTap < DoubleTapSeconds;
        firstTap = isTrying ? double.NegativeInfinity : World.Time;
        if (isTrying)
            Try.PutStone(point.row, point.col);
    }

    /// <summary>The AI's mark plays its line out, the played move's goes one move on.</summary>
    void OnClickOrlenPoint(SpecialNode mark)
    {
        if (mark.data is not IReadOnlyList<SetPiece> line)
        {
            Try.Step(1);
            return;
        }
        var moves = KatagoData.OnBoard(
            line.TakeWhile(move => move.type != SetPieceType.SPT_BM).Where(move => move.type != SetPieceType.SPT_PASS), Game.rule.boardSize);
        if (moves is [.., var last])
            Try.OpenRefbranch(Try.GameRound + 1, new SetPieceBranch(moves) { currStone = ChessUtil.GetOpponentStone(last.side) });
    }

    void RealRreshBoard()
    {
        var setting = XmlSetting.Inst;
        var shown = Try.Shown(setting.m_HandleNumberWatch, setting.m_WatchNumber);
        var position = Try.GetChessData.board.GetPieces();
        var isMove = drawn is not null && position != drawn;
        drawn = position;
        if (isMove)
            view.Trend.CloseTrend();
        if (isMove && setting.m_bSoundWatch)
            ShareSounds.Inst.PlaySound(shown.Sound);

        var marks = Tab is LiveTab.Winrate or LiveTab.Blunders ? ShowWinrate(Try.GameRound).Marks : [];
        view.RefreshBoard(isMove ? shown : shown with { Taken = [] }, Try.isTry || view.Trend.IsTrend ? [] : marks);
        view.ShowTry(Try);
        if (Tab == LiveTab.Commentary)
            view.LoadJieShuo(JieShuoModel.AddChessBranch(RoomManage.getLiveRoom, Try.GameRound));
    }

    MoveVerdict ShowWinrate(int viewed)
    {
        var rates = Data.roomModel.blackWinRate;
        var withLead = Game.rule is { IsChinaRule: true, handicap: 0 };
        var known = Enumerable.Range(0, MoveCount + 1)
            .Select(move => (Move: move, Rate: rates.GetBlackWinRateByRound(move)!))
            .Where(point => point.Rate is not null)
            .ToList();
        view.DrawCurves(
            viewed,
            MoveCount,
            known.Select(point => OrlenCurves.WinratePoint((float)point.Rate.blackWinPercent, point.Move, point.Move)),
            known.Where(point => withLead && point.Rate.hasKomi).Select(point => OrlenCurves.KomiPoint((float)point.Rate.komi!, point.Move)));
        var verdict = MoveVerdict.Of(viewed, LiveRecord.setPiece.mainBranch.GetSetPiece(viewed), rates, withLead);
        view.SetThisRoundOrLenCureLineDesc(verdict);
        return verdict;
    }
}
