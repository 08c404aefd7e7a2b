namespace Mochuan.Client.Features.Play;

/// <summary>Which time a player's clock shows.</summary>
public enum ClockPhase
{
    MainTime,
    FirstMove,
    ByoYomi,

    /// <summary>Byo-yomi with less than ten seconds left.</summary>
    LastSeconds,
}
