using proto.shop;

namespace Mochuan.Practice.Shop;

/// <summary>Memberships that renew by themselves until they are cancelled. As everywhere here, no money is taken.</summary>
sealed class Renewals
{
    const int ByParlo = 3;

    readonly PracticeContext practice;

    public Renewals(PracticeContext practice)
    {
        this.practice = practice;
        practice.Database.Define("renewals", "CREATE TABLE renewals (uid INTEGER, tier INTEGER, goods INTEGER, PRIMARY KEY (uid, tier))");
    }

    public void Start(long uid, Goods goods) => practice.Database.Run($"INSERT OR REPLACE INTO renewals VALUES ({uid}, {goods.SubType}, {goods.Id})");

    /// <summary>False when none was running.</summary>
    public bool Cancel(long uid, int goods) => practice.Database.Run($"DELETE FROM renewals WHERE uid = {uid} AND goods = {goods}") > 0;

    public void End(long uid, MemberTier tier) => practice.Database.Run($"DELETE FROM renewals WHERE uid = {uid} AND tier = {tier}");

    /// <summary>As clients number the periods; 0 when none runs.</summary>
    public int Period(long uid, MemberTier tier) =>
        practice.Shop.Catalogue.Find((int)practice.Database.Number($"SELECT goods FROM renewals WHERE uid = {uid} AND tier = {tier}"))?.Renewal ?? 0;

    public JsonArray Describe(long uid) => new(
    [
        .. from id in practice.Database.Query($"SELECT goods FROM renewals WHERE uid = {uid}", row => row.Int("goods"))
           let goods = practice.Shop.Catalogue.Find(id)
           where goods is not null
           select new JsonObject
           {
               ["status"] = 1,
               ["item_id"] = id,
               // Those of the coach are known by the type of their goods.
               ["member_type"] = goods.Type == GoodsInfoType.GT_MEMBER_TYPE ? goods.SubType : (int)goods.Type,
               ["subscribe_type"] = ByParlo,
               ["period_type"] = goods.Renewal,
           },
    ]);

    /// <summary>Renews what ends before it is looked at again, so that nobody is without a membership meanwhile. Who has asked to be deleted buys nothing more.</summary>
    public void RenewDue(double secondsToNextLook)
    {
        var next = practice.Now.AddSeconds(secondsToNextLook).ToUnixTimeSeconds();
        foreach (var (uid, id) in practice.Database.Query(
            $"SELECT * FROM renewals WHERE uid NOT IN (SELECT uid FROM deletions)", row => (row.Long("uid"), row.Int("goods"))))
            if (practice.Shop.Catalogue.Find(id) is { } goods && practice.Memberships.End(uid, (MemberTier)goods.SubType) <= next)
                practice.Shop.Sell(uid, goods, 1);
    }
}
