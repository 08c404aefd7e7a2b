namespace Mochuan.Rules.Model;

/// <summary>What is known about a game beyond its record: the rule, the people, the clocks, and how it ended.</summary>
public sealed partial class Game : CloneObject
{
    /// <summary>Stands for the margin of a game that was won otherwise than by points.</summary>
    public const int Resigned = -1, TimedOut = -2, Disconnected = -3, Captured = -4;

    public GameRule rule { get; set; } = new();
    public proto.game.FieldCfg? fieldCfg { get; set; }
    public GameStatus status { get; set; }
    public long game_no { get; set; }
    public string gameName { get; set; } = "";
    public int gameMode { get; set; }

    /// <summary>The colour that moves first.</summary>
    public StoneColor Sente { get; set; } = StoneColor.SC_BLACK;

    public PlayerInfo blackPlayer { get; set; } = new();
    public PlayerInfo whitePlayer { get; set; } = new();
    public PlayerInfo explainer { get; set; } = new();

    /// <summary>Draw offers, take-backs and passes that the user has left.</summary>
    public int drawRemaining { get; set; } = clientconstants.MAX_DRAW_PER_GAME;
    public int retractRemaining { get; set; } = clientconstants.MAX_RETRACT_PER_GAME;
    public int skipRemaining { get; set; } = clientconstants.MAX_SKIP_PER_GAME;

    // Whether the user may ask to take back, for a draw, to count: after asking, not before the next move.
    public bool continueStatus { get; set; } = true;
    public bool drawStatus { get; set; } = true;
    public bool countStatus { get; set; } = true;

    /// <summary><see cref="StoneColor.SC_INVALID"/> while there is no result.</summary>
    public StoneColor winner { get; private set; } = StoneColor.SC_INVALID;

    /// <summary>In hundredths of a point; negative values are reasons, such as <see cref="Resigned"/>.</summary>
    public int wonPoints { get; private set; }
    public int winReason { get; private set; }
    public string resultDesc { get; private set; } = "";

    public bool isInGame => status is GameStatus.GS_LAYOUT or GameStatus.GS_MIDGAME or GameStatus.GS_BEFORE_END;

    public bool isGameEnd => status == GameStatus.GS_END;

    public bool hasResult => status is GameStatus.GS_END or GameStatus.GS_REPLAY && winner != StoneColor.SC_INVALID;

    public void SetResult(StoneColor winner, int points, int reason = 0, string desc = "") =>
        (this.winner, wonPoints, winReason, resultDesc) = (winner, points, reason, desc);

    public bool isPlayer(long uid) => GetPlayerColor(uid) != StoneColor.SC_NONE;
    public bool isExplainer(long uid) => uid == explainer.id;

    public StoneColor GetPlayerColor(long uid) =>
        uid == blackPlayer.id ? StoneColor.SC_BLACK : uid == whitePlayer.id ? StoneColor.SC_WHITE : StoneColor.SC_NONE;

    public void SetAllContineStatus(bool allowed) => continueStatus = drawStatus = countStatus = allowed;

    /// <summary>The clocks and allowances that the rule starts a game with.</summary>
    public void ResetPlayerData(long tickCount)
    {
        var full = new GameTime(rule.totalTime, rule.countdownTime, rule.countdownCount);
        setCountdownInfo(full, full, tickCount);
        (drawRemaining, retractRemaining, skipRemaining) = (rule.allowDrawCount, rule.allowRetractCount, clientconstants.MAX_SKIP_PER_GAME);
    }

    /// <summary>The players change colours and take their clocks with them.</summary>
    public void ExchangeBlackWhite() => (blackPlayer, black, whitePlayer, white) = (whitePlayer, white, blackPlayer, black);

    public override Game Clone()
    {
        var copy = (Game)MemberwiseClone();
        copy.rule = rule.Clone();
        copy.blackPlayer = blackPlayer with { };
        copy.whitePlayer = whitePlayer with { };
        copy.explainer = explainer with { };
        return copy;
    }
}
