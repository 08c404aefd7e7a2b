using pos_judge_svr;

namespace Mochuan.Practice.Analysis;

/// <summary>How many recommendations a user has used and has left, for each record. When none is left, the next one buys a pack.</summary>
public sealed class Recommendations
{
    /// <summary>Stands for the record that is being entered, which may be left and gone on with.</summary>
    public const long NoRecord = 0;

    readonly Database database;
    readonly Wallet wallet;

    public Recommendations(Database database, Wallet wallet)
    {
        (this.database, this.wallet) = (database, wallet);
        database.Define("recommendations", "CREATE TABLE recommendations (uid INTEGER, record INTEGER, used INTEGER, PRIMARY KEY (uid, record))");
    }

    public int Used(long uid, long record) => (int)database.Number($"SELECT used FROM recommendations WHERE uid = {uid} AND record = {record}");

    public int Left(long uid, long record)
    {
        var used = Used(uid, record);
        var packs = Math.Max(1, (used + AiPrices.PackSize - 1) / AiPrices.PackSize);
        return packs * AiPrices.PackSize - used;
    }

    /// <summary>Stands for the board on this kind of page when it belongs to no record.</summary>
    public static long BoardOn(int? scene) => scene is null or (int)SceneType.ST_RECORD ? NoRecord : -scene.Value;

    /// <summary>A new board comes with a pack of its own.</summary>
    public void BeginBoard(long uid, long board) => database.Run($"DELETE FROM recommendations WHERE uid = {uid} AND record = {board}");

    public bool CanUse(long uid, long record) => Left(uid, record) > 0 || wallet.Balance(uid, Asset.AiPoints) >= AiPrices.Pack;

    /// <summary>False when none is left and the points do not buy more.</summary>
    public bool TryUse(long uid, long record)
    {
        if (!CanUse(uid, record))
            return false;
        database.Transact(() =>
        {
            if (Left(uid, record) == 0)
                wallet.TryTake(uid, Asset.AiPoints, AiPrices.Pack, "澄弈推荐");
            database.Run($"INSERT INTO recommendations VALUES ({uid}, {record}, 1) ON CONFLICT DO UPDATE SET used = used + 1");
        });
        return true;
    }
}
