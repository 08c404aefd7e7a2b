namespace Mochuan.Client.Features.Play;

/// <summary>Looking back and trying moves on a copy, while the game waits or after it.</summary>
public sealed partial class QivGameController
{
    const int StepsAtSpeed = 5;

    readonly TryMode tryMode = new(() => Room);

    TryStatus CurTryStatus => tryMode.CurTryStatus;

    /// <summary>Trying moves is not allowed in a running game against a person.</summary>
    static bool CanTry => Rule.IsHumanVsAI || IsGameEnd;

    /// <summary>The record of the board shown.</summary>
    ChessData GetChessData => tryMode.GetChessData;

    /// <summary>Whose stone the next tried move is.</summary>
    public StoneColor TriedColor => GetChessData.board.currStone;

    /// <summary>Begins to try moves, or goes back to the game.</summary>
    public void OnClickTry()
    {
        if (tryMode.isTry || CanTry)
            tryMode.OnClickTry();
    }

    public void OnClickEndTry() => tryMode.ChangeTryStatus(TryStatus.TS_LIVE);

    /// <summary>Ends the variation and shows the copy again, or begins one.</summary>
    public void StopAiStudy() => tryMode.StopAiStudy();

    public void OneStepForward() => Step(1);

    public void SpeedUpForward() => Step(StepsAtSpeed);

    public void OneStepBackward() => Step(-1);

    public void SpeedUpBackward() => Step(-StepsAtSpeed);

    /// <summary>A step back from the running game begins to look back on it.</summary>
    void Step(int moves)
    {
        if (moves < 0 && !tryMode.isTry)
            OnClickTry();
        if (tryMode.isTry)
            tryMode.Step(moves);
    }

    void TryMove(int row, int col)
    {
        if (tryMode.PutStone(row, col) && Setting.m_bSoundPlayer)
            ShareSounds.Inst.PlaySound(GameResPath.StoneSoundRes);
    }

    void OnTryChanged()
    {
        DropTempStone();
        HideTrendView();
        view.SetGameMenuBtnSelect(GameMenuButton.OrLenTryBtn, tryMode.isTry);
        view.ChangeStopAiStudyText(tryMode.StudyButtonText);
        NeedReRefreshBoard = true;
    }
}
