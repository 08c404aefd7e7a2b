namespace Mochuan.Client.Features.Play;

/// <summary>From a tap to a move: a stone may wait to be confirmed, then it is on its way until the server has played it.</summary>
public sealed partial class QivGameController
{
    const int SecondsBetweenSends = 2;

    /// <summary>The stone that waits to be confirmed, and the one on its way to the server.</summary>
    (int Row, int Col)? tempStone, sentStone;
    int sentRound;
    DelayedCall? resend;

    /// <summary>The board is drawn anew once the frame is over.</summary>
    bool NeedReRefreshBoard { get; set; }

    bool PutStoneConfirm => Rule.boardSize switch
    {
        BoardSize.BS_19 => Setting.m_PutStoneConfirmPlayer,
        BoardSize.BS_13 => Setting.m_PutStoneConfirmPlayer13,
        BoardSize.BS_11 => Setting.m_PutStoneConfirmPlayer11,
        BoardSize.BS_9 => Setting.m_PutStoneConfirmPlayer9,
        _ => false,
    };

    /// <summary>In the game, or on the board on which moves are tried.</summary>
    public bool CanPutStone(int row, int col) => (tryMode.isTry || IsMyTurn) && GetChessData.board.CanMoveAt(x: col, y: row);

    /// <summary>Moves the stone that waits; false when there is none, and for a key that is no arrow.</summary>
    public bool MovePutStone(Key arrow)
    {
        if (tempStone is not { } stone || BoardKeys.Nudge(stone, arrow, Rule.boardSize) is not var (row, col))
            return false;
        ShowTempStone(row, col);
        return true;
    }

    /// <summary>Plays the stone that waits; false when it may not lie there or there is none.</summary>
    public bool ConfirmPutStone()
    {
        if (tempStone is not var (row, col) || !CanPutStone(row, col))
            return false;
        DropTempStone();
        HideTrendView();
        if (tryMode.isTry)
            TryMove(row, col);
        else
            Play(row, col);
        return true;
    }

    public void CancelPutStone()
    {
        DropTempStone();
        RealRreshBoard();
    }

    /// <summary>The server has answered a move or told of one. A stone that it has refused goes.</summary>
    /// <param name="isPlayed">The move has been played: its stone stays until the move's notice comes.</param>
    public void On_Reset_PutStone_Status(bool isPlayed = false)
    {
        resend?.Stop();
        if (isPlayed)
            return;
        sentStone = null;
        DropTempStone();
        NeedReRefreshBoard = true;
    }

    /// <summary>The game has changed: shows everything anew.</summary>
    /// <param name="isMove">A stone has been played just now.</param>
    public void OnRefreshBoard(bool isMove = false)
    {
        UpdateUIDisplay();
        // The stone on its way has arrived, though it may have been captured since, or nobody waits for it any more.
        if (IsGameEnd || !IsMyTurn || CurRoundNumInt != sentRound)
            CancelRepeatPutStone();
        if (!tryMode.isTry && (IsGameEnd || !IsMyTurn))
            DropTempStone();
        RealRreshBoard(isMove);
    }

    void OnSettingChanged(object[] data) => OnRefreshBoard();

    public void OnClickPoint(RezovEvBoard.RowCol point)
    {
        if (point.color != 0)
            return;
        HideTrendView();
        if (tryMode.isTry && Setting.m_PutStoneConfirmTry)
            ShowTempStone(point.row, point.col);
        else if (tryMode.isTry)
            TryMove(point.row, point.col);
        else if (IsMyTurn && !IsGameEnd && sentStone is null && !IsBoardLocked)
            ChoosePoint(point.row, point.col);
    }

    void ChoosePoint(int row, int col)
    {
        if (PutStoneConfirm)
            ShowTempStone(row, col);
        else if (CanPutStone(row, col))
            Play(row, col);
        else
            TellForbidden();
    }

    /// <summary>A ko that was taken just now, or a point without liberties.</summary>
    static void TellForbidden() => Tips.Show(StrUtil.GetStr("此处不能落子"), countdownTime: 1);

    void FirstTimeInstallLuoziTip()
    {
        if (PutStoneConfirm && World.Preferences.Once("quxiaoluozitip"))
            SetChatData(StrUtil.GetStr("在落子待确认状态下，单击棋盘旁空白区可取消落子"), "系统提示");
    }

    void DropTempStone()
    {
        tempStone = null;
        view.SetBottomTab(showsMovePad: false);
    }

    void ShowTempStone(int row, int col)
    {
        tempStone = (row, col);
        view.SetBottomTab(showsMovePad: true);
        RealRreshBoard();
    }

    /// <summary>Shows the stone at once, and sends the move again until the server answers.</summary>
    void Play(int row, int col)
    {
        (sentStone, sentRound) = ((row, col), CurRoundNumInt);
        RealRreshBoard();
        Resend(() => GameSvrCommand.GameSetPieceRequest(x: col, y: row, GetSelfColor));
    }

    /// <summary>Sends a move or a pass until the server answers. The user reads once that it takes long, and need not try again himself.</summary>
    void Resend(Action send)
    {
        resend?.Stop();
        World.RunFor(Push.OfTheGame, send);
        var sending = resend = Repeat(SecondsBetweenSends, SecondsBetweenSends, send);
        Delay(ChannelMgr.OutOfTime, () =>
        {
            if (!sending.IsOver)
                Tips.ShowWait(StrUtil.GetStr("没有收到回复，正在再次询问"));
        });
    }

    void CancelRepeatPutStone()
    {
        resend?.Stop();
        sentStone = null;
    }

    void RealRreshBoard(bool isMove = false)
    {
        NeedReRefreshBoard = false;
        var shown = tryMode.Shown(Setting.m_HandleNumberPlayer, Setting.m_PlayerNumber);
        if (isMove && IsChiZiMode && shown.Taken is [var taken, ..])
            shown = shown with { Capturer = SideOf(ChessUtil.GetOpponentStone(taken.side)) };
        view.SetCurRoundNum(tryMode.CurRoundNumInt);
        view.RefreshBoard(shown);
        if (isMove && Setting.m_bSoundPlayer)
            ShareSounds.Inst.PlaySound(shown.Sound);
        DrawOwnStone();
        ShowTimer();
        view.SetPassed(Data.Passer == StoneColor.SC_NONE ? PlayerSide.None : SideOf(Data.Passer));
        view.SetUserInfoHide(PlayerMgr.IsOpponentHidden);
    }

    /// <summary>The stone that waits to be confirmed, or that the server does not know of yet.</summary>
    void DrawOwnStone()
    {
        if (sentStone is var (row, col) && !tryMode.isTry)
            view.PutTempStone(row, col, GetSelfColor, isValid: true, isTransparent: false, withCrossLine: false);
        else if (tempStone is var (tempRow, tempCol))
            view.PutTempStone(tempRow, tempCol, tryMode.isTry ? TriedColor : GetSelfColor, CanPutStone(tempRow, tempCol),
                isTransparent: true, withCrossLine: true);
    }
}
