namespace Mochuan.Client.Features.Play;

/// <summary>Looking back and trying moves on a copy, while the game waits or after it.</summary>
public sealed partial class QivGameController
{
    /// <summary>How moves of a variation are numbered: all of them, from its first on.</summary>
    const int NumberedFromTheStart = 2;

    const int StepsAtSpeed = 5;

    readonly ChessData OriginChessdata = new();

    TryStatus CurTryStatus { get; set; }

    /// <summary>Trying moves is not allowed in a running game against a person.</summary>
    static bool CanTry => Rule.IsHumanVsAI || IsGameEnd;

    /// <summary>The record of the board shown.</summary>
    ChessData GetChessData => CurTryStatus switch
    {
        TryStatus.TS_ORIGIN => OriginChessdata,
        TryStatus.TS_AI_TRY => RoomManage.getRefBookRoom.GetChessData(),
        _ => Room.GetChessData(),
    };

    /// <summary>Begins to try moves, or goes back to the game.</summary>
    public void OnClickTry() => ChangeTryStatus(CurTryStatus == TryStatus.TS_LIVE ? TryStatus.TS_ORIGIN : TryStatus.TS_LIVE);

    public void OnClickEndTry() => ChangeTryStatus(TryStatus.TS_LIVE);

    /// <summary>Ends the variation and shows the copy again, or begins one.</summary>
    public void StopAiStudy() => ChangeTryStatus(CurTryStatus == TryStatus.TS_AI_TRY ? TryStatus.TS_ORIGIN : TryStatus.TS_AI_TRY);

    public void OneStepForward() => StepForward(1);

    public void SpeedUpForward() => StepForward(StepsAtSpeed);

    public void OneStepBackward() => StepBackward(1);

    public void SpeedUpBackward() => StepBackward(StepsAtSpeed);

    void StepForward(int steps)
    {
        if (CurTryStatus == TryStatus.TS_LIVE)
            return;
        if (GetChessData.IsLastRound)
            Tips.Show(StrUtil.GetStr("已经是最后一手了"), countdownTime: 1);
        GetChessData.Forward(Math.Min(steps, GetChessData.setPiece.GetLastRound() - GetChessData.setPiece.viewRound));
        Restudy();
    }

    /// <summary>From the running game this begins to look back on it.</summary>
    void StepBackward(int steps)
    {
        if (CurTryStatus == TryStatus.TS_LIVE)
            ChangeTryStatus(TryStatus.TS_ORIGIN);
        if (CurTryStatus == TryStatus.TS_LIVE || CurRoundShown == 0)
            return;
        GetChessData.Backward(Math.Min(steps, CurRoundShown));
        Restudy();
    }

    int CurRoundShown => GetChessData.setPiece.GetLastViewRound();

    void Restudy()
    {
        HideTrendView();
        NeedReRefreshBoard = true;
    }

    void TryMove(int row, int col)
    {
        if (!GetChessData.board.CanMoveAt(x: col, y: row))
            return;
        ChangeTryStatus(TryStatus.TS_AI_TRY);
        RoomManage.getRefBookRoom.PutStoneLocal(x: col, y: row);
        Restudy();
        if (Setting.m_bSoundPlayer)
            ShareSounds.Inst.PlaySound(GameResPath.StoneSoundRes);
    }

    void ChangeTryStatus(TryStatus to)
    {
        if (to == CurTryStatus || (to != TryStatus.TS_LIVE && !CanTry))
            return;
        DropTempStone();
        if (CurTryStatus == TryStatus.TS_LIVE)
            Room.GetChessData().CloneMainbranch(OriginChessdata);
        if (to == TryStatus.TS_AI_TRY)
            BeginVariation();
        CurTryStatus = to;
        view.SetGameMenuBtnSelect(GameMenuButton.OrLenTryBtn, to != TryStatus.TS_LIVE);
        view.ChangeStopAiStudyText(StrUtil.GetStr(to == TryStatus.TS_AI_TRY ? "结束试下" : "开始试下"));
        Restudy();
    }

    void BeginVariation()
    {
        var source = new Room { gameInfo = Room.gameInfo };
        OriginChessdata.Clone(source.GetChessData());
        RoomManage.getRefBookRoom.CreateNewBranchV2(source);
    }
}
