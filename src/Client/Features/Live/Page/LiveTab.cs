namespace Mochuan.Client.Features.Live;

/// <summary>The tabs below the board of a live room.</summary>
public enum LiveTab
{
    Chat = 0,
    Commentary = 1,
    Winrate = 2,
    Blunders = 3,
    Gifts = 4,
}
