namespace Mochuan.Online;

/// <summary>A room whose game is held by a server: it applies what the server reports, and runs the clocks in between.</summary>
public abstract partial class RemoteRoom : Room
{
    bool timerActive;

    /// <summary>A request of the user is on its way; no other may follow until it is answered.</summary>
    public bool isSendingRequest { get; set; }

    /// <summary>Who has passed, until the next move.</summary>
    public long? skippedBy { get; private set; }

    /// <summary>Whether the clock of the side to move runs.</summary>
    public bool TimerActive
    {
        get => timerActive && gameInfo.isInGame;
        set => timerActive = value;
    }

    public override void reset()
    {
        base.reset();
        (isSendingRequest, timerActive, skippedBy) = (false, false, null);
    }

    /// <summary>An empty board and full clocks under the game's rule.</summary>
    protected void Begin(Game game)
    {
        reset();
        gameInfo = game;
        game.status = GameStatus.GS_LAYOUT;
        game.ResetPlayerData(TimeUtil.GetTickCount());
        chessData.Init(game.rule);
        timerActive = true;
    }

    /// <summary>The stone stands on the board at once, and joins the record when the server reports it.</summary>
    public override PutStoneResult PutStoneLocal(int x, int y) => chessData.PutStonePending(x, y);

    public override bool ForwardLocal(int n) => chessData.Forward(n);
    public override bool BackwardLocal(int n) => chessData.Backward(n);

    /// <summary>A move from the server, packed into one number. The turn passes even where the rules refuse the move.</summary>
    /// <param name="gametime">The mover's clock after it, as the server counts.</param>
    /// <param name="cutToRound">Above 0, the record first goes back so that this is the move of that round.</param>
    /// <param name="uid">Who played it, where the server says so.</param>
    public PutStoneResult SetPieceRemote(int setPiece, GameTime? gametime = null, bool fromSource = false, int cutToRound = 0, long uid = 0)
    {
        skippedBy = null;
        gameInfo.SetAllContineStatus(true);
        if (!fromSource)
        {
            isSendingRequest = false;
            if (TakeEcho(uid, gametime))
                return PutStoneResult.PUTSTONE_SUCCESS;
        }
        ChessUtil.ParseServerSetPiece(setPiece, out var x, out var y, out var color);
        var record = GetChessDataRemote(fromSource);
        var result = record.PutStoneRemote(x, y, color, cutToRound);
        record.setCurrStone(ChessUtil.GetOpponentStone(color));
        if (!fromSource)
            gameInfo.localResetCountdownLeft(color);
        StartTurn();
        if (gametime is { } time)
            gameInfo.SetNextMove(color, time, TimeUtil.GetTickCount());
        return result;
    }

    /// <summary>Whether a move from the server is the user's own, which stands in the record already. It comes back once.</summary>
    protected virtual bool TakeEcho(long uid, GameTime? gametime) => false;

    /// <summary>A pass; it is noted even where it cannot be played.</summary>
    public void onSkipRound(long playerId)
    {
        skippedBy = playerId;
        if (CanSkipRoundRemote(playerId))
            chessData.SkipRound();
        Answered();
    }

    protected virtual bool CanSkipRoundRemote(long playerId) => true;

    /// <summary>Both players start a fresh period after a pass or a take-back.</summary>
    protected void Answered()
    {
        isSendingRequest = false;
        gameInfo.localResetCountdownLeft(StoneColor.SC_BLACK);
        gameInfo.localResetCountdownLeft(StoneColor.SC_WHITE);
        StartTurn();
    }

    /// <summary>The side to move goes on with its main time, and with a fresh period while it has any.</summary>
    protected void StartTurn()
    {
        var color = chessData.currStone;
        if (gameInfo.Time(color) is { } time)
        {
            var period = time.CountdownCount > 0 ? gameInfo.rule.countdownTime : 0;
            gameInfo.SetNextMove(color, time with { CountdownLeft = period }, TimeUtil.GetTickCount());
        }
        timerActive = true;
    }

    public void OnOffline(long playerId, bool clockRuns = false)
    {
        gameInfo.setOfflineByUid(playerId, true);
        timerActive = clockRuns;
    }

    /// <summary>The time that a player was offline is not taken from either clock.</summary>
    public void OnOnline(long playerId)
    {
        gameInfo.setOfflineByUid(playerId, false);
        gameInfo.ActiveTime(TimeUtil.GetTickCount());
        timerActive = true;
    }

    /// <summary>The end of the game; points in hundredths.</summary>
    public void onGameResult(StoneColor winner, int points, int reason = 0, string desc = "")
    {
        isSendingRequest = timerActive = false;
        chessData.DropPending();
        gameInfo.status = GameStatus.GS_END;
        gameInfo.SetResult(winner, points, reason, desc);
    }
}
