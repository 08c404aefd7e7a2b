namespace Mochuan.Online;

/// <summary>Taps, take-backs, draws and counting, for a screen that plays through its room.</summary>
public sealed partial class PlayRoom
{
    public CalcSteps calcStep { get; set; }

    /// <summary>The side whose time has run out.</summary>
    public StoneColor overtimeSide { get; set; }

    public override RoomType type => RoomType.RT_PLAY;
    public override RoomStatus Status => (RoomStatus)gameInfo.status;
    public bool IsChiZiMode => gameInfo.rule.IsChiZiRule;

    /// <summary>One of the three kinds of tournament of the children's edition.</summary>
    public bool IsEduMatch => (int)gameInfo.rule.gameType is 9 or 10 or 11;

    public StoneColor MyCololr => gameInfo.GetPlayerColor(Self);

    public override void reset()
    {
        base.reset();
        (calcStep, overtimeSide) = (CalcSteps.CalcStep_NotYet, StoneColor.SC_NONE);
    }

    /// <summary>The older form, which also brings clocks, allowances and who is away.</summary>
    public void OnReconn(IEnumerable<SetPieceAction> actions, Game told)
    {
        OnReconn(actions);
        (gameInfo.drawRemaining, gameInfo.retractRemaining) = (told.drawRemaining, told.retractRemaining);
        gameInfo.TakeClocks(told, TimeUtil.GetTickCount());
    }

    /// <summary>A tap on the board. Success says that a move is now to be sent.</summary>
    public PutStoneResult ClickChessboard(int x, int y, long playerId)
    {
        if (!chessData.board.IsOnBoard(x, y))
            return PutStoneResult.PUTSTONE_INVALID;
        var tap = CanSetPutLocal(playerId);
        var played = tap == SetPutType.SPT_CHESS && PutStoneLocal(x, y) == PutStoneResult.PUTSTONE_SUCCESS
            || tap == SetPutType.SPT_REPLAY && ReplayPutStoneLocal(x, y) == PutStoneResult.PUTSTONE_SUCCESS;
        if (played || tap is SetPutType.SPT_CLEARDEAD or SetPutType.SPT_REPLAY_REF_POINT)
            AwaitAnswer();
        return played ? PutStoneResult.PUTSTONE_SUCCESS : PutStoneResult.PUTSTONE_INVALID;
    }

    /// <summary>The user asks to take back, where that is allowed; the answer says whether it is.</summary>
    public SetPutType Retract(long playerId)
    {
        var answer = CanRetractLocal(playerId);
        if (answer == SetPutType.SPT_CHESS)
        {
            gameInfo.continueStatus = false;
            AwaitAnswer();
        }
        return answer;
    }

    public void GiveUp(long playerId)
    {
        if (CanGiveUpLocal(playerId) == SetPutType.SPT_CHESS)
            AwaitAnswer();
    }

    public void onGiveUp() => isSendingRequest = TimerActive = false;

    /// <summary>The user offers a draw, which uses one up.</summary>
    public void Draw(long playerId)
    {
        if (CanDrawLocal(playerId) != SetPutType.SPT_CHESS)
            return;
        gameInfo.drawRemaining--;
        TimerActive = gameInfo.drawStatus = false;
    }

    /// <summary>A draw was offered: the clock waits for the answer.</summary>
    public void OnDraw() => (TimerActive, gameInfo.drawStatus) = (false, true);

    /// <summary>The user answers an offer of a draw.</summary>
    public void DrawConfirmResp(bool agrees) => isSendingRequest |= agrees;

    public void onDrawConfirm(bool agreed)
    {
        StartTurn();
        TimerActive = !agreed;
    }

    void AwaitAnswer() => (isSendingRequest, TimerActive) = (true, false);
}
