namespace Mochuan.Rules;

/// <summary>Results of the game's servers that their list of error codes has no name for.</summary>
public static class PlayErrors
{
    /// <summary>The friends' room for a problem battle has been closed, or has no free seat.</summary>
    public const int BattleRoomGone = 2, BattleRoomFull = 3;

    /// <summary>The user is still held by the lobby of the PC client.</summary>
    public const int LockedByTheLobby = 10104;

    public const int JudgementUnderWay = 10306;
    public const int NoAiGamesLeftToday = 108131;
    public const int NoCountsLeft = 109025;
    public const int NoDrawInThisGame = 109070;
    public const int NoSuchLiveRoom = 110101;
    public const int SkinNeedsMembership = 240001;

    // Why the judge gives no verdict

    public const int NoJudgesLeft = 109038;
    public const int LifeUnclear = 109039;
    public const int NotPlayedOut = 109040;
    public const int TooCloseToJudge = 109041;
    public const int JudgeFailed = 109042;
}
