namespace Mochuan.Online;

/// <summary>Clocks as a client corrects them that counts by itself; here the game server tells them.</summary>
public sealed partial class GameData
{
    /// <summary>A colour's times now, with no more than the game began with; a time that is not above 0 leaves the present one.</summary>
    public void SynServerGameTime(StoneColor color, double juShi, double duMiao, int duMiaoCiShu)
    {
        if (Clock(color) is not { } clock)
            return;
        (juShi, duMiao) = (Math.Min(juShi, clock.JuShiBase), Math.Min(duMiao, clock.DuMiaoBase));
        clock.Set(juShi > 0 ? juShi : clock.JuShi, duMiao > 0 ? duMiao : clock.DuMiao, duMiaoCiShu, clock.RemainingOfflineTime);
    }

    public void OfflineTimeReset()
    {
        foreach (var clock in new[] { black, white })
            clock.Set(clock.JuShi, clock.DuMiao, clock.DuMiaoCiShu, PlayerClock.DefaultOfflineTime);
    }

    /// <summary>
    /// The turn passes, and black gets the whole period back where white's has run out with periods left. There is no such
    /// rule for white: the server's next message brings both clocks anyway.
    /// </summary>
    public void SetCurrentPlayer(StoneColor color)
    {
        if (color == StoneColor.SC_WHITE && white is { DuMiao: <= 0, DuMiaoCiShu: > 0 } && black.DuMiao > 0)
            black.Set(black.JuShi, black.DuMiaoBase, black.DuMiaoCiShu, black.RemainingOfflineTime);
    }

    public void SetCurrentPlayerByUid(long uid) => SetCurrentPlayer(ColorOf(uid));
}
