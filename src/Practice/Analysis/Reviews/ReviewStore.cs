namespace Mochuan.Practice.Analysis;

/// <summary>Who has bought which review of which record. The figures themselves are the analyst's, and the same for everybody.</summary>
public sealed class ReviewStore
{
    /// <summary>The games between house players that are offered with a detailed review.</summary>
    public static readonly IReadOnlyList<long> Offered = [7, 8, 10];

    static readonly Dictionary<ReviewKind, (int Price, string Name)> goods = new()
    {
        [ReviewKind.Review] = (AiPrices.Review, "复盘"),
        [ReviewKind.Report] = (AiPrices.Report, "高级复盘"),
        [ReviewKind.Detailed] = (AiPrices.DetailedReview, "澄弈精解"),
    };

    readonly PracticeContext practice;

    public ReviewStore(PracticeContext practice)
    {
        this.practice = practice;
        Database.Define("reviews", """
            CREATE TABLE reviews (uid INTEGER, record INTEGER, kind INTEGER, time_s INTEGER, PRIMARY KEY (uid, record, kind));
            CREATE TABLE recommended_moves (uid INTEGER, record INTEGER, hand INTEGER, rec_type INTEGER, PRIMARY KEY (uid, record, hand))
            """);
    }

    /// <summary>The replay type that a record has for a user through the coach; 0 for none. The coach sets it.</summary>
    public Func<long, PlayedGame, int> CoachType { get; set; } = (_, _) => 0;

    Database Database => practice.Database;

    /// <summary>A record's moves as clients count them; null for a record that is unknown or that the engine cannot judge.</summary>
    public GameLine? LineOf(long record) =>
        practice.PlayedGames.Find(record) is { ChessRule: not ChessRule.CHIZI } game && game.Line() is { Moves.Count: > 0 } line
            ? line
            : null;

    public bool Has(long uid, long record, ReviewKind kind) =>
        Database.Number($"SELECT 1 FROM reviews WHERE uid = {uid} AND record = {record} AND kind = {kind}") == 1;

    /// <summary>What clients call the detailed-review type: 0 none, 2 offered, 3 bought.</summary>
    public int DetailedType(long uid, long record) => Has(uid, record, ReviewKind.Detailed) ? 3 : Offered.Contains(record) ? 2 : 0;

    public bool CanBuy(long uid, long record, ReviewKind kind) => Has(uid, record, kind) || practice.AiPoints(uid) >= goods[kind].Price;

    /// <summary>Takes the price unless the user has it already; false with too few points.</summary>
    public bool TryBuy(long uid, long record, ReviewKind kind)
    {
        Database.Transact(() =>
        {
            if (Has(uid, record, kind) || !practice.Wallet.TryTake(uid, Asset.AiPoints, goods[kind].Price, goods[kind].Name))
                return;
            // Clients page their lists by this time, so no two may have the same.
            var time = Math.Max(practice.Now.ToUnixTimeSeconds(), Database.Number($"SELECT max(time_s) FROM reviews WHERE uid = {uid}") + 1);
            Database.Run($"INSERT INTO reviews VALUES ({uid}, {record}, {kind}, {time})");
        });
        return Has(uid, record, kind);
    }

    /// <summary>Newest first.</summary>
    public List<(long Record, long Time)> Bought(long uid, ReviewKind kind, long before = long.MaxValue, int count = int.MaxValue) => Database.Query(
        $"SELECT * FROM reviews WHERE uid = {uid} AND kind = {kind} AND time_s < {before} ORDER BY time_s DESC LIMIT {count}",
        row => (row.Long("record"), row.Long("time_s")));

    /// <summary>The moves of a record, numbered from 1, for which the user has had a recommendation, with the kind asked for.</summary>
    public Dictionary<int, int> Recommended(long uid, long record) => Database
        .Query($"SELECT * FROM recommended_moves WHERE uid = {uid} AND record = {record} ORDER BY hand", row => (row.Int("hand"), row.Int("rec_type")))
        .ToDictionary();

    public void AddRecommended(long uid, long record, int hand, int kind) =>
        Database.Run($"INSERT OR REPLACE INTO recommended_moves VALUES ({uid}, {record}, {hand}, {kind})");
}
