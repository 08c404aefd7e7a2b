namespace Mochuan.Practice.Money;

/// <summary>When each user's memberships end.</summary>
public sealed class Memberships
{
    readonly Database database;
    readonly World world;

    public Memberships(Database database, World world)
    {
        (this.database, this.world) = (database, world);
        database.Define("memberships", "CREATE TABLE memberships (uid INTEGER, tier INTEGER, end_s INTEGER NOT NULL, PRIMARY KEY (uid, tier))");
    }

    /// <summary>In Unix seconds, as the messages carry it; 0 for a user who never had this tier.</summary>
    public long End(long uid, MemberTier tier) => database.Number($"SELECT end_s FROM memberships WHERE uid = {uid} AND tier = {tier}");

    public bool Has(long uid, MemberTier tier) => End(uid, tier) > world.Now.ToUnixTimeSeconds();

    /// <summary>What clients call the member type: platinum, else gold, else none.</summary>
    public MemberTier MemberType(long uid) =>
        Has(uid, MemberTier.Platinum) ? MemberTier.Platinum : Has(uid, MemberTier.Gold) ? MemberTier.Gold : MemberTier.None;

    /// <summary>The member type, or else the one that ran out last: a user's own record tells that too.</summary>
    public MemberTier LastMemberType(long uid) => MemberType(uid) is var type and not MemberTier.None
        ? type
        : new[] { MemberTier.None, MemberTier.Gold, MemberTier.Platinum }.MaxBy(tier => End(uid, tier));

    /// <summary>The member type, or else the study membership: what decides prices and rewards.</summary>
    public MemberTier Rank(long uid) => MemberType(uid) is var type and not MemberTier.None ? type : Has(uid, MemberTier.Study) ? MemberTier.Study : MemberTier.None;

    /// <summary>The rank, or else the membership that has run out, as the user's own record names it.</summary>
    public MemberTier LastRank(long uid) =>
        Rank(uid) is var rank and not MemberTier.None ? rank
        : LastMemberType(uid) is var last and not MemberTier.None ? last
        : End(uid, MemberTier.Study) > 0 ? MemberTier.Study
        : MemberTier.None;

    /// <summary>Adds time to a running membership, or starts one now.</summary>
    public void Extend(long uid, MemberTier tier, TimeSpan time) =>
        SetEnd(uid, tier, Math.Max(End(uid, tier), world.Now.ToUnixTimeSeconds()) + (long)time.TotalSeconds);

    public void SetEnd(long uid, MemberTier tier, long unixSeconds) =>
        database.Run($"INSERT OR REPLACE INTO memberships VALUES ({uid}, {tier}, {unixSeconds})");
}
