using proto.game;
using support;

namespace Mochuan.Practice.Guess;

/// <summary>The stored stakes on games that are not over, by which the next service goes on with them.</summary>
sealed class OpenPools
{
    readonly PracticeContext practice;
    long lastId;

    public OpenPools(PracticeContext practice)
    {
        this.practice = practice;
        practice.Database.Define("supports",
            "CREATE TABLE open_stakes (pool INTEGER, uid INTEGER, asset TEXT, amount INTEGER)",
            """
            ALTER TABLE open_stakes ADD COLUMN fee INTEGER;
            ALTER TABLE open_stakes ADD COLUMN stage INTEGER;
            ALTER TABLE open_stakes ADD COLUMN side INTEGER;
            ALTER TABLE open_stakes ADD COLUMN time INTEGER;
            ALTER TABLE open_stakes ADD COLUMN heard_as BLOB;
            CREATE TABLE support_pools (id INTEGER PRIMARY KEY, server INTEGER, room INTEGER, created INTEGER, stage INTEGER, seconds INTEGER)
            """,
            // Cards were kept under names of their own, which no backpack lists.
            """
            UPDATE balances SET asset = 'item ' || substr(asset, 13) WHERE asset LIKE 'double card %';
            UPDATE ledger SET asset = 'item ' || substr(asset, 13) WHERE asset LIKE 'double card %';
            UPDATE open_stakes SET asset = 'item ' || substr(asset, 13) WHERE asset LIKE 'double card %'
            """);
        lastId = practice.Database.Number($"SELECT max(id) FROM support_pools");
    }

    public SupportPool Open(SupportableGame game)
    {
        var (pool, key) = (new SupportPool(++lastId, game), game.Key);
        practice.Database.Run($"INSERT INTO support_pools VALUES ({pool.Id}, {key.server_id}, {key.room_id}, {key.create_time}, -1, 0)");
        return pool;
    }

    public void Add(SupportPool pool, TakenStake taken)
    {
        var (cost, key) = (taken.Refund, pool.Audience.GetValueOrDefault(taken.Uid));
        // The key has no message of its own among those that are sent.
        var heardAs = key is null ? null : NetMessage.EncodeProto(new BetGameMsg { bet_game_key = key });
        practice.Database.Run($"""
            INSERT INTO open_stakes (pool, uid, asset, amount, fee, stage, side, time, heard_as) VALUES
                ({pool.Id}, {taken.Uid}, {cost.Asset.Name}, {cost.Amount}, {taken.Fee}, {taken.Stage}, {taken.Side}, {taken.Time}, {heardAs})
            """);
    }

    /// <summary>Only where a stage also ends by the clock does its time matter.</summary>
    public void KeepTime(SupportPool pool)
    {
        if (pool.SecondsLeft is not null)
            practice.Database.Run($"UPDATE support_pools SET stage = {pool.Running.Stage}, seconds = {pool.Running.Seconds} WHERE id = {pool.Id}");
    }

    public void Remove(SupportPool pool)
    {
        practice.Database.Run($"DELETE FROM open_stakes WHERE pool = {pool.Id}");
        practice.Database.Run($"DELETE FROM support_pools WHERE id = {pool.Id}");
    }

    /// <summary>The pools of the service before this one. Stakes on a game that nobody knows any more are given back.</summary>
    public List<SupportPool> Restore()
    {
        List<SupportPool> pools = [];
        foreach (var (id, running, key) in practice.Database.Query($"SELECT * FROM support_pools", ReadPool))
            if (practice.Broadcasts.FindSupported(key) is { } game)
                pools.Add(new SupportPool(id, game) { Running = running });
        foreach (var (id, taken, heardAs) in practice.Database.Query($"SELECT * FROM open_stakes ORDER BY rowid", ReadStake))
            if (pools.Find(pool => pool.Id == id) is { } pool)
            {
                pool.Stakes.Add(taken);
                if (NetMessage.DecodeProto<BetGameMsg>(heardAs)?.bet_game_key is { } key)
                    pool.Audience[taken.Uid] = key;
            }
            else
            {
                practice.Wallet.TryApply(Bookmaker.Returned, taken.Refund);
            }
        practice.Database.Run($"DELETE FROM support_pools WHERE id NOT IN (SELECT value FROM json_each({$"[{string.Join(',', pools.Select(pool => pool.Id))}]"}))");
        practice.Database.Run($"DELETE FROM open_stakes WHERE pool NOT IN (SELECT id FROM support_pools)");
        return pools;
    }

    static (long Id, (int, int) Running, RoomKey Key) ReadPool(Row row) => (
        row.Long("id"), (row.Int("stage"), row.Int("seconds")),
        RoomKeys.Of(GameServer.Type, row.Int("server"), row.Int("room"), row.Long("created")));

    static (long Pool, TakenStake Taken, byte[] HeardAs) ReadStake(Row row)
    {
        var (asset, amount, fee) = (new Asset(row.Text("asset")), row.Long("amount"), row.Long("fee"));
        var card = DoubleCard.All.FirstOrDefault(card => TakenStake.AssetOf(card) == asset);
        var stake = card is null ? new StakeDraft(amount - fee) : new StakeDraft(Item: card, ItemCount: (int)amount);
        var taken = new TakenStake(row.Long("uid"), row.Int("stage"), (StoneColor)row.Int("side"), stake, fee, row.Time("time"));
        return (row.Long("pool"), taken, row.Bytes("heard_as"));
    }
}
