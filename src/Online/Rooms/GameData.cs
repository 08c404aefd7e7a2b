namespace Mochuan.Online;

/// <summary>
/// The clocks of the running game, who is offline, and what the screens show beside the board. It is the user's own
/// game or the watched one, whichever began last; their records are in <see cref="PlayRoom"/> and <see cref="LiveRoom"/>.
/// </summary>
public sealed partial class GameData : SessionSingleton<GameData>
{
    public PlayerClock black { get; private set; } = new();
    public PlayerClock white { get; private set; } = new();

    long lastSendTimeStamp;

    public RoomGameStatus gameState { get; private set; } = RoomGameStatus.RGS_READY;

    /// <summary>Whether the clocks run; <see cref="SetGameState"/> decides it anew.</summary>
    public bool timerIsActive { get; set; } = true;

    /// <summary>The stamp of the last change that the server sent; another one in its heartbeat means that something was missed.</summary>
    public int CheckSyn_Seq { get; private set; }

    /// <summary>What is said about the game's moves.</summary>
    public RoomModel roomModel { get; private set; } = new();

    public string RoomTitle { get; set; } = "";
    public int game_no { get; set; }
    /// <summary>Who has passed, until the next move.</summary>
    public StoneColor Passer { get; set; }

    public string first_stone_tips { get; set; } = "";
    public string invalid_game_desc { get; set; } = "";
    public bool display_ai_coach { get; set; }

    /// <summary>The game has only just begun, rather than been fetched again; the screen that announces the start clears this.</summary>
    public bool isGameStatr { get; set; }
    public bool support_advanced_pos_judge { get; set; }
    public bool show_history_game_record { get; set; }
    public proto.game.SetOperatorNotify? operatorUserInfo { get; set; }

    // The arena's champion, and the players' wins in a match of several games.
    public long ChampionUid { get; set; }
    public int ChampionCount { get; set; }
    public List<proto.game.MultiGameMatchPlayer> multiGameMatchPlayer { get; set; } = [];

    // The phase before a game in which both players choose how many times the stake they play for; -1 is not chosen.
    public List<int> multi_info { get; set; } = [];
    public long multi_left_time_s { get; set; } = -1;
    public int multi_black_times { get; set; } = -1;
    public int multi_white_times { get; set; } = -1;
    public string capital_multi_desc { get; set; } = "";

    public bool CanPutStone => gameState == RoomGameStatus.RGS_PLAY;

    /// <summary>Ready for the next game; its match and texts stay until the server names new ones.</summary>
    public void Reset()
    {
        black = new();
        white = new();
        gameState = RoomGameStatus.RGS_READY;
        timerIsActive = true;
        CheckSyn_Seq = 0;
        Passer = StoneColor.SC_NONE;
        roomModel = new();
        ChampionCount = 0;
        ChampionUid = 0;
        RoomTitle = capital_multi_desc = "";
        support_advanced_pos_judge = show_history_game_record = false;
        multi_info = [];
        multi_left_time_s = multi_black_times = multi_white_times = -1;
    }

    /// <summary>The clocks run exactly while the game is being played.</summary>
    public void SetGameState(RoomGameStatus state)
    {
        gameState = state;
        timerIsActive = state == RoomGameStatus.RGS_PLAY;
    }

    public void SetCheckSyn(int seq) => CheckSyn_Seq = seq;

    public bool CheckSynIsWrong(int? seq) => seq != CheckSyn_Seq;

    /// <summary>Notes when the server was asked for the clocks, in milliseconds.</summary>
    public void SetLastSendTimeStamp(long time) => lastSendTimeStamp = time;

    /// <summary>The milliseconds since then.</summary>
    public long GetRtlTime(long nowTimeMs) => nowTimeMs - lastSendTimeStamp;

    public void SetPlayerUid(long blackUid, long whiteUid) => (black.uid, white.uid) = (blackUid, whiteUid);

    /// <summary>The clock of a colour, or null for anything but black and white.</summary>
    public PlayerClock? Clock(StoneColor color) => color switch
    {
        StoneColor.SC_BLACK => black,
        StoneColor.SC_WHITE => white,
        _ => null,
    };

    /// <summary>A colour's times at the start of a game.</summary>
    public void InitGameTime(StoneColor color, double juShi, double duMiao, int duMiaoCiShu, double offlineTime) =>
        Clock(color)?.Init(juShi, duMiao, duMiaoCiShu, offlineTime);

    /// <summary>A colour's times now, as the server counts them.</summary>
    public void SynGameTime(StoneColor color, double juShi, double duMiao, int duMiaoCiShu, double offlineTime) =>
        Clock(color)?.Set(juShi, duMiao, duMiaoCiShu, offlineTime);

    /// <summary>The same from a game's message, for players and watchers; a message without times changes nothing.</summary>
    public void SynGameTime(StoneColor color, proto.game.GameCountdownNotify? time)
    {
        if (time is not null)
            SynGameTime(
                color, time.remaining_jushi_time ?? 0, time.remaining_dumiao_time ?? 0, time.remaining_dumiao_num ?? 0, time.remaining_offline_time ?? 0);
    }

    public void SetOffLinePlayer(StoneColor color) => SetOffline(color, true);

    /// <summary>Marks a player offline; the colour, or none for a user who does not play.</summary>
    public StoneColor SetOffLinePlayerUid(long uid) => SetOffline(ColorOf(uid), true);

    /// <summary>The same for a player who is back. The time away stays spent.</summary>
    public StoneColor SetReconnectPlayerUid(long uid) => SetOffline(ColorOf(uid), false);

    StoneColor ColorOf(long uid) => uid == black.uid ? StoneColor.SC_BLACK : uid == white.uid ? StoneColor.SC_WHITE : StoneColor.SC_NONE;

    StoneColor SetOffline(StoneColor color, bool offline)
    {
        Clock(color)?.offline = offline;
        return color;
    }

    /// <param name="komi">Black's lead in points, where the AI names one.</param>
    public void SetEachRoundBlackWinRate(int round, StoneColor stoneColor, double blackWin, double? komi, IReadOnlyList<SetPiece> orlen_recommends) =>
        roomModel.blackWinRate.SetBlackWinRateByRound(round, new(stoneColor, blackWin, komi, orlen_recommends));

    public void RemovetBlackWinRateByRound(int round) => roomModel.blackWinRate.RemobeBlackWinRateByRound(round);

    public void SetOrLenRateThreshold(int excellent, int feasible, int poor) =>
        roomModel.blackWinRate.SetOrLenRateThreshold(excellent, feasible, poor);

    /// <summary>Every frame: the colour to move loses time, unless a player is offline: then only that allowance runs.</summary>
    public void FixUpdateGameTimeTimer(StoneColor colorToMove, double deltaTime)
    {
        if (!timerIsActive)
            return;
        if (black.offline)
            black.RunOffline(deltaTime);
        else if (white.offline)
            white.RunOffline(deltaTime);
        else
            Clock(colorToMove)?.Run(deltaTime);
    }
}
