namespace Mochuan.Online;

/// <summary>What the signed-in user is offered, by grade and games played.</summary>
public sealed partial class UserInfoData
{
    /// <summary>The two groups that see different play pages.</summary>
    public enum ABType
    {
        None,
        TypeA,
        TypeB,
    }

    public ABType MyType { get; private set; }

    int Games => Self.totalwin + Self.totallost + Self.totalequal;

    static GameUrlConfigManager Settings => GameUrlConfigManager.Inst;

    /// <summary>Sorts the user into a group by uid.</summary>
    public bool IsTestUser()
    {
        MyType = Self.uid % 100 <= Settings.ShowStylePercent ? ABType.TypeB : ABType.TypeA;
        return MyType == ABType.TypeB;
    }

    public bool ShowCombatCorner() => Self.dan < Settings.Grade_ShowCorner;

    /// <summary>Which encouragement the end of a game shows: 0 once a game was won, else 1 to 3 by the games played.</summary>
    public int FirstWinLevel() => (Self.totalwin, Games) switch
    {
        ( > 0, _) => 0,
        (_, 0) => 1,
        (_, <= 2) => 2,
        _ => 3,
    };
}
