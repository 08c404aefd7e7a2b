namespace Mochuan.Rules.Model;

/// <summary>One player's time as the screens draw it, in seconds with fractions.</summary>
public sealed class PlayerClock
{
    /// <summary>What a player may be offline for where the server names no time.</summary>
    public const double DefaultOfflineTime = 90;

    public long uid { get; set; }

    /// <summary>Main time, seconds left in the current byo-yomi period, and periods left.</summary>
    public double JuShi { get; private set; }
    public double DuMiao { get; private set; }
    public int DuMiaoCiShu { get; private set; }

    public double JuShiBase { get; private set; }
    public double DuMiaoBase { get; private set; }
    public int DuMiaoCiShuBase { get; private set; }

    public bool offline { get; set; }
    public double RemainingOfflineTime { get; private set; } = DefaultOfflineTime;

    /// <summary>The times at the start of a game.</summary>
    public void Init(double juShi, double duMiao, int duMiaoCiShu, double offlineTime)
    {
        (JuShiBase, DuMiaoBase, DuMiaoCiShuBase) = (juShi, duMiao, duMiaoCiShu);
        Set(juShi, duMiao, duMiaoCiShu, offlineTime);
    }

    /// <summary>The times now, as the server counts them.</summary>
    public void Set(double juShi, double duMiao, int duMiaoCiShu, double offlineTime) =>
        (JuShi, DuMiao, DuMiaoCiShu, RemainingOfflineTime) = (juShi, duMiao, duMiaoCiShu, offlineTime);

    /// <summary>Main time first, then the period. The server says when a period is used up.</summary>
    public void Run(double seconds)
    {
        if (JuShi > 0)
            JuShi = Less(JuShi, seconds);
        else
            DuMiao = Less(DuMiao, seconds);
    }

    public void RunOffline(double seconds) => RemainingOfflineTime = Less(RemainingOfflineTime, seconds);

    static double Less(double time, double seconds) => Math.Max(0, time - Math.Max(0, seconds));
}
