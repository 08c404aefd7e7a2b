using proto.shop;

namespace Mochuan.Practice.Shop;

/// <summary>A user's backpack: the counted items of the wallet, and the avatars and badges, which run out.</summary>
public sealed class Belongings
{
    const int InUse = 2, NotInUse = 1;

    readonly PracticeContext practice;

    public Belongings(PracticeContext practice)
    {
        this.practice = practice;
        practice.Database.Define("belongings", """
            CREATE TABLE timed_items (uid INTEGER, goods INTEGER, type INTEGER, end_s INTEGER, is_worn INTEGER DEFAULT 0, PRIMARY KEY (uid, goods));
            CREATE TABLE unseen_items (uid INTEGER, goods INTEGER, PRIMARY KEY (uid, goods))
            """);
    }

    Database Database => practice.Database;

    long Now => practice.Now.ToUnixTimeSeconds();

    /// <summary>The pictures that stand before a user's name in chats.</summary>
    public IEnumerable<string> WornBadges(long uid) => Database
        .Query($"SELECT goods FROM timed_items WHERE uid = {uid} AND type = {GoodsInfoType.GT_CHAT_TAG} AND is_worn AND end_s > {Now}", row => row.Int("goods"))
        .Select(id => practice.Shop.Catalogue.Find(id)?.Picture)
        .OfType<string>();

    internal int UnseenCount(long uid) => (int)Database.Number($"SELECT count(*) FROM unseen_items WHERE uid = {uid}");

    /// <summary>The time of an avatar or a badge begins anew.</summary>
    internal void Add(long uid, Goods goods, long count, string reason)
    {
        Database.Run($"INSERT OR IGNORE INTO unseen_items VALUES ({uid}, {goods.Id})");
        if (!goods.IsTimed)
        {
            practice.Wallet.Give(uid, Asset.Item(goods.Id), count, reason);
            return;
        }
        var end = practice.Now.AddDays(goods.Days).ToUnixTimeSeconds();
        Database.Run($"INSERT INTO timed_items VALUES ({uid}, {goods.Id}, {goods.Type}, {end}, 0) ON CONFLICT DO UPDATE SET end_s = {end}");
    }

    /// <summary>Lists all, which the user has then seen.</summary>
    internal List<MyItem> Open(long uid)
    {
        Database.Run($"DELETE FROM unseen_items WHERE uid = {uid}");
        var counted = practice.Wallet.Items(uid).Select(item => new MyItem { item_id = item.Id, item_count = (int)item.Count });
        var timed = Database.Query($"SELECT *, is_worn AND end_s > {Now} AS in_use FROM timed_items WHERE uid = {uid}", row => new MyItem
        {
            item_id = row.Int("goods"),
            item_count = 1,
            invalid_time = row.Long("end_s"),
            is_using = row.Bool("in_use"),
            item_state = row.Bool("in_use") ? InUse : NotInUse,
        });
        List<MyItem> items = [];
        foreach (var item in counted.Concat(timed))
        {
            if (practice.Shop.Catalogue.Find(item.item_id) is not { } goods)
                continue;
            (item.type, item.icon_url) = ((int)goods.Type, practice.Shop.PictureOf(goods));
            (item.name, item.app_card_desc) = (practice.Translate(uid, goods.Name), practice.Translate(uid, goods.Desc));
            items.Add(item);
        }
        return items;
    }

    /// <summary>Puts it on in place of any other of its type; false when the user has none that still runs.</summary>
    internal bool Wear(long uid, Goods goods)
    {
        if (Database.Number($"SELECT end_s FROM timed_items WHERE uid = {uid} AND goods = {goods.Id}") <= Now)
            return false;
        Database.Run($"UPDATE timed_items SET is_worn = (goods = {goods.Id}) WHERE uid = {uid} AND type = {goods.Type}");
        if (goods.Type == GoodsInfoType.GT_AVATAR)
            SetAvatar(uid, goods.SubType);
        return true;
    }

    internal bool TakeOffBadge(long uid, int id) =>
        Database.Run($"UPDATE timed_items SET is_worn = 0 WHERE uid = {uid} AND goods = {id} AND type = {GoodsInfoType.GT_CHAT_TAG}") > 0;

    /// <summary>For a user who shows a picture of their own from now on.</summary>
    internal void TakeOffAvatar(long uid) =>
        Database.Run($"UPDATE timed_items SET is_worn = 0 WHERE uid = {uid} AND type = {GoodsInfoType.GT_AVATAR}");

    internal void TakeOffExpiredAvatars()
    {
        var wearers = Database.Query(
            $"UPDATE timed_items SET is_worn = 0 WHERE is_worn AND type = {GoodsInfoType.GT_AVATAR} AND end_s <= {Now} RETURNING uid",
            row => row.Long("uid"));
        wearers.ForEach(uid => SetAvatar(uid, 0));
    }

    void SetAvatar(long uid, int number)
    {
        var account = practice.Accounts[uid];
        account.ChosenAvatar = number;
        practice.Accounts.Save(account);
    }
}
