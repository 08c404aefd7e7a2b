using proto;
using proto.system_notice;

namespace Mochuan.Practice.Chat;

/// <summary>The red packets of the hall and of all rooms. Every coin of a packet ends with a grabber or back with its sender.</summary>
sealed class RedPackets
{
    const int LongestGreeting = 30;

    static readonly TimeSpan Lifetime = TimeSpan.FromDays(1);

    /// <summary>From each amount on, how many shares a packet may have.</summary>
    static readonly (long From, long Below, int FewestShares, int MostShares)[] Bands =
        [(100, 10_000, 1, 20), (10_000, 1_000_000, 1, 50), (1_000_000, 100_000_001, 10, 100)];

    readonly PracticeContext practice;
    readonly Database database;

    public RedPackets(PracticeContext practice)
    {
        (this.practice, database) = (practice, practice.Database);
        database.Define("red_packets", """
            CREATE TABLE red_packets (
                id INTEGER PRIMARY KEY, sender INTEGER, room INTEGER, is_even INTEGER,
                amount INTEGER, count INTEGER, greeting TEXT, time INTEGER, is_expired INTEGER);
            CREATE TABLE red_packet_shares (packet INTEGER, grabber INTEGER, amount INTEGER, time INTEGER, PRIMARY KEY (packet, grabber))
            """);
    }

    public static RedPackageFuncPara Limits()
    {
        var limits = new RedPackageFuncPara { total_money_min = Bands[0].From, total_money_max = Bands[^1].Below - 1 };
        limits.range_para_ary.AddRange(Bands.Select(band => new RedPackageRangePara
        {
            min_money = band.From,
            max_money = band.Below,
            min_count = band.FewestShares,
            max_count = band.MostShares,
            is_min_money_contain = true,
        }));
        return limits;
    }

    /// <summary>Takes the coins from the sender and gives the packet its id; null when it is refused.</summary>
    public RedPacket? Post(RedPacket packet, out RedPacketErrorCode refusal)
    {
        var (sender, room, isEven, amount, count, greeting, time) = packet;
        refusal = !Bands.Any(band => amount >= band.From && amount < band.Below && count >= band.FewestShares && count <= band.MostShares)
                ? RedPacketErrorCode.RP_RANGE_ERROR
            : greeting.Length > LongestGreeting ? RedPacketErrorCode.RP_TITLE_ERROR
            : !practice.Wallet.TryTake(sender, Asset.Coins, amount, "发红包") ? RedPacketErrorCode.RP_MONEYLACK
            : 0;
        return refusal != 0 ? null : packet with
        {
            Id = database.Number($"INSERT INTO red_packets VALUES (NULL, {sender}, {room}, {isEven}, {amount}, {count}, {greeting}, {time}, 0) RETURNING id"),
        };
    }

    /// <summary>Those of which this user can still get a share.</summary>
    public List<RedPacket> OpenInHall(long uid) => database.Query(
        $"""
        SELECT * FROM red_packets WHERE room = 0 AND NOT is_expired
            AND count > (SELECT count(*) FROM red_packet_shares WHERE packet = id)
            AND NOT EXISTS (SELECT 1 FROM red_packet_shares WHERE packet = id AND grabber = {uid})
        ORDER BY id
        """, Read);

    public RedPacket? Find(long id) => database.Query($"SELECT * FROM red_packets WHERE id = {id}", Read).FirstOrDefault();

    /// <summary>In the order in which they were grabbed.</summary>
    public List<(long Grabber, long Amount, DateTimeOffset Time)> Shares(long id) => database.Query(
        $"SELECT * FROM red_packet_shares WHERE packet = {id} ORDER BY rowid", row => (row.Long("grabber"), row.Long("amount"), row.Time("time")));

    /// <summary>The coins that the user gets now: 0 when there are none left, or when they have had their share.</summary>
    public long Grab(long id, long uid)
    {
        var shares = Shares(id);
        if (Find(id) is not { IsExpired: false } packet || shares.Count == packet.Count || shares.Exists(share => share.Grabber == uid))
            return 0;
        var amount = NextShare(packet.Amount - shares.Sum(share => share.Amount), packet.Count - shares.Count, packet.IsEven);
        database.Run($"INSERT INTO red_packet_shares VALUES ({id}, {uid}, {amount}, {practice.Now})");
        practice.Wallet.Give(uid, Asset.Coins, amount, "抢红包");
        return amount;
    }

    public void ReturnExpired()
    {
        foreach (var packet in database.Query($"UPDATE red_packets SET is_expired = 1 WHERE NOT is_expired AND time <= {practice.Now - Lifetime} RETURNING *", Read))
        {
            var rest = packet.Amount - Shares(packet.Id).Sum(share => share.Amount);
            if (rest == 0)
                continue;
            practice.Wallet.Give(packet.Sender, Asset.Coins, rest, "红包退回");
            practice.Notices.Send(packet.Sender, SystemNoticeType.GOLD_ARRIVAL, "红包退回", "您的红包已过期，剩余的{0}墨币已退回。", rest);
        }
    }

    /// <summary>A random share stays below twice the average, so that it does not pay to be early and every later share has a coin.</summary>
    long NextShare(long coins, int shares, bool isEven) => isEven || shares == 1 ? coins / shares : practice.Chance.NextInt64(1, coins / shares * 2);

    static RedPacket Read(Row row) =>
        new(row.Long("sender"), row.Int("room"), row.Bool("is_even"), row.Long("amount"), row.Int("count"), row.Text("greeting"), row.Time("time"))
        {
            Id = row.Long("id"),
            IsExpired = row.Bool("is_expired"),
        };
}
