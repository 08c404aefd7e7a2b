namespace Mochuan.Practice.Shop;

/// <summary>A user's memberships follow one another, the highest first: a lower one waits and loses no time.</summary>
sealed class MemberTime(PracticeContext practice)
{
    static readonly MemberTier[] HighestFirst = [MemberTier.Platinum, MemberTier.Gold, MemberTier.Study];

    long Now => practice.Now.ToUnixTimeSeconds();

    /// <summary>The seconds of each tier that are still to come.</summary>
    public Dictionary<MemberTier, long> Left(long uid)
    {
        Dictionary<MemberTier, long> left = [];
        var start = Now;
        foreach (var tier in HighestFirst)
        {
            left[tier] = Math.Max(0, practice.Memberships.End(uid, tier) - start);
            start += left[tier];
        }
        return left;
    }

    public void Add(long uid, MemberTier tier, long seconds)
    {
        var left = Left(uid);
        left[tier] += seconds;
        Write(uid, left);
    }

    /// <summary>Second for second, and at most what is left.</summary>
    public void Convert(long uid, MemberTier from, MemberTier to, long seconds)
    {
        var left = Left(uid);
        var moved = Math.Min(seconds, left[from]);
        left[from] -= moved;
        left[to] += moved;
        Write(uid, left);
    }

    void Write(long uid, Dictionary<MemberTier, long> left)
    {
        var end = Now;
        foreach (var tier in HighestFirst)
        {
            end += left[tier];
            if (left[tier] > 0 || practice.Memberships.Has(uid, tier))
                practice.Memberships.SetEnd(uid, tier, left[tier] > 0 ? end : 0);
        }
    }
}
