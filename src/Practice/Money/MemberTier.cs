namespace Mochuan.Practice.Money;

/// <summary>The memberships, each of which runs by itself. The numbers are those of the shop's groups, and are stored.</summary>
public enum MemberTier
{
    None = 0,
    Gold = 1,
    Platinum = 2,
    Study = 3,
    AiCoach = 4,

    /// <summary>Beside the coach.</summary>
    Cangwu = 5,
}
