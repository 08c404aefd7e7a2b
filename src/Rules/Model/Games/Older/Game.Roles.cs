namespace Mochuan.Rules.Model;

/// <summary>Whose part is whose in a replay or a broadcast, and what the older rooms read of a game.</summary>
public sealed partial class Game
{
    /// <summary>Who leads a replay, or enters a broadcast's comments and variations.</summary>
    public long? operatorId { get; set; }

    public long? managerId { get; set; }

    /// <summary>Who may speak in a live room.</summary>
    public long? audio1Id { get; set; }
    public long? audio2Id { get; set; }

    public bool hasGame => isInGame || isGameEnd;

    /// <summary>A replay returns to the end of its game.</summary>
    public void resetStatusToLast() => status = status == GameStatus.GS_REPLAY ? GameStatus.GS_END : status;

    public void ResetResult() => (winner, wonPoints) = (StoneColor.SC_INVALID, 0);

    /// <summary>Shares another game's rule and players, and takes its result.</summary>
    public void GetSourceInfo(Game source) =>
        (rule, blackPlayer, whitePlayer, winner, wonPoints) = (source.rule, source.blackPlayer, source.whitePlayer, source.winner, source.wonPoints);

    /// <summary>A room for guessing odd or even, told by its players' names; with a "P" behind them it is about professionals.</summary>
    public bool Is23Room(out bool isProfessional)
    {
        string[] names = [blackPlayer.nickname, whitePlayer.nickname];
        var isPlain = names.Any(name => name is "双数" or "单数"); // Not shown
        isProfessional = !isPlain && names.Any(name => name is "双数P" or "双数p" or "单数P" or "单数p"); // Not shown
        return isPlain || isProfessional;
    }

    public bool isOperator(long uid) => uid == operatorId;
    public bool isManager(long uid) => uid == managerId;
    public bool isAudio(long uid) => uid == audio1Id || uid == audio2Id;
    public bool isViewer(long uid) => !isPlayer(uid) && !isExplainer(uid) && !isOperator(uid);

    /// <summary>Null for somebody who does not play.</summary>
    public PlayerInfo? GetOpposite(long uid) => uid == blackPlayer.id ? whitePlayer : uid == whitePlayer.id ? blackPlayer : null;

    /// <summary>The usual komi: in points under the Japanese rule, in stones under the Chinese.</summary>
    public static float GetKomi(float handcap, ChessRule chessRule) => (chessRule, handcap) switch
    {
        (ChessRule.JAPAN, 0) => 6.5f,
        (ChessRule.CHINA, 0) => 3.75f,
        (ChessRule.CHINA, > 1) => handcap / 2,
        _ => 0,
    };

    /// <summary>False while the game has none.</summary>
    public bool GetResult(out StoneColor winner, out int points, out int reason, out string desc)
    {
        (winner, points, reason, desc) = (this.winner, wonPoints, winReason, resultDesc);
        return hasResult;
    }
}
