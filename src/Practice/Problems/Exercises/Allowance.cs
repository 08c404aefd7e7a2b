namespace Mochuan.Practice.Problems;

/// <summary>Something that members may do as often as they like, and others so often a day.</summary>
public sealed class Allowance(PracticeContext practice, string name, int perDay)
{
    public const int Unlimited = -1;

    public int PerDay => perDay;

    public static Allowance Problems(PracticeContext practice) => new(practice, "exercises.problems", 100);

    public static Allowance Answers(PracticeContext practice) => new(practice, "exercises.answers", 10);

    public static Allowance Challenges(PracticeContext practice) => new(practice, "exercises.challenges", 10);

    public bool IsMember(long uid) => practice.Memberships.Rank(uid) != MemberTier.None;

    public int Used(long uid) => practice.Counters.Today(uid, name);

    public int Left(long uid) => IsMember(uid) ? Unlimited : Math.Max(perDay + practice.Counters.Today(uid, name + ".extra") - Used(uid), 0);

    public void Use(long uid, int count = 1) => practice.Counters.Add(uid, name, count);

    public bool TryUse(long uid)
    {
        if (Left(uid) == 0)
            return false;
        Use(uid);
        return true;
    }

    /// <summary>So many more for today.</summary>
    public void Grant(long uid, int count) => practice.Counters.Add(uid, name + ".extra", count);
}
