using Mochuan.Client.Features.Play;

namespace Mochuan.Client.Features.Live;

/// <summary>What the board shows, and the ways through the moves.</summary>
public sealed partial class GrandStandController
{
    const int StepsAtSpeed = 5;

    /// <summary>The position drawn last: only another one is heard.</summary>
    string? drawn;

    /// <summary>How many moves the watched game has.</summary>
    public static int MoveCount => LiveRecord.setPiece.mainBranch.size;

    /// <summary>The move of the watched game that the user looks at.</summary>
    public static int CurRoundNumInt => LiveRecord.setPiece.GetLastViewRound();

    ChessData GetChessData => LiveRecord;

    public void OneStepForward() => Step(1);

    public void OneStepBackward() => Step(-1);

    public void SpeedUpForward() => Step(StepsAtSpeed);

    public void SpeedUpBackward() => Step(-StepsAtSpeed);

    /// <param name="moves">Below 0 to go back.</param>
    public void Step(int moves)
    {
        if (moves < 0)
            GetChessData.Backward(-moves);
        else if (!GetChessData.Forward(moves))
            TellOfTheLastMove();
        NeedReRefreshBoard = true;
    }

    public void OnNormalSliderValueChanged(int move)
    {
        if (move == MoveCount)
            TellOfTheLastMove();
        LiveRecord.GotoRound(move + 1);
        NeedReRefreshBoard = true;
    }

    static void TellOfTheLastMove() => Tips.Show(StrUtil.GetStr("已经是最后一手了"), countdownTime: 1);

    void ListenToTheBoard() => this.Listen(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_SPECIAL_NODE, data => OnClickOrlenPoint((SpecialNode)data[0]));

    void OnClickOrlenPoint(SpecialNode mark)
    {
        if (mark.data is null)
            OneStepForward();
    }

    void RealRreshBoard()
    {
        var (board, setting) = (GetChessData.board, XmlSetting.Inst);
        board.GetData(out var lines, out var cells, out _);
        var taken = new List<SetPiece>();
        var position = board.GetPieces();
        if (drawn is not null && position != drawn)
        {
            board.GetTakenData(taken);
            if (setting.m_bSoundWatch)
                ShareSounds.Inst.PlaySound(GameResPath.MoveSound(taken.Count));
        }
        drawn = position;
        view.SetCurRoundNum(CurRoundNumInt);
        view.SetChessSliderValue(CurRoundNumInt, MoveCount);
        view.RefreshBoard(
            new BoardShown(cells, lines, IsTry: false, StartRound: 1, board.currRound, setting.m_HandleNumberWatch, setting.m_WatchNumber, taken, PlayerSide.None),
            Tab is LiveTab.Winrate or LiveTab.Blunders ? ShowWinrate().Marks : []);
    }

    MoveVerdict ShowWinrate()
    {
        var rates = Data.roomModel.blackWinRate;
        var withLead = Game.rule is { IsChinaRule: true, handicap: 0 };
        var known = Enumerable.Range(0, MoveCount + 1)
            .Select(move => (Move: move, Rate: rates.GetBlackWinRateByRound(move)!))
            .Where(point => point.Rate is not null)
            .ToList();
        view.DrawCurves(
            MoveCount,
            known.Select(point => OrlenCurves.WinratePoint((float)point.Rate.blackWinPercent, point.Move, point.Move)),
            known.Where(point => withLead && point.Rate.hasKomi).Select(point => OrlenCurves.KomiPoint((float)point.Rate.komi!, point.Move)));
        var verdict = MoveVerdict.Of(CurRoundNumInt, LiveRecord.setPiece.mainBranch.GetSetPiece(CurRoundNumInt), rates, withLead);
        view.SetThisRoundOrLenCureLineDesc(verdict);
        return verdict;
    }
}
