namespace Mochuan.Client.Model;

/// <summary>What is known about a game beyond its record: the rule, the people, and how it ended.</summary>
public sealed class Game : CloneObject
{
    /// <summary>The margin of a game that was resigned.</summary>
    public const int Resigned = -1;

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

    /// <summary><see cref="StoneColor.SC_INVALID"/> while there is no result.</summary>
    public StoneColor winner { get; private set; } = StoneColor.SC_INVALID;

    /// <summary>In hundredths of a point; negative values are reasons, such as <see cref="Resigned"/>.</summary>
    public int wonPoints { get; private set; }
    public int winReason { get; private set; }
    public string resultDesc { get; private set; } = "";

    public bool isInGame => status is GameStatus.GS_LAYOUT or GameStatus.GS_MIDGAME or GameStatus.GS_BEFORE_END;
    public bool hasResult => status is GameStatus.GS_END or GameStatus.GS_REPLAY && winner != StoneColor.SC_INVALID;

    public void SetResult(StoneColor winner, int points, int reason = 0, string desc = "") =>
        (this.winner, wonPoints, winReason, resultDesc) = (winner, points, reason, desc);

    public StoneColor GetPlayerColor(long uid) =>
        uid == blackPlayer.id ? StoneColor.SC_BLACK : uid == whitePlayer.id ? StoneColor.SC_WHITE : StoneColor.SC_NONE;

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
