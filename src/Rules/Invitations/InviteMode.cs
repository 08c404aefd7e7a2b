namespace Mochuan.Rules;

/// <summary>What kind of Go a friend is invited to, in the order of the choices.</summary>
public enum InviteMode
{
    Normal,
    Capture,

    /// <summary>Fly-cutter Go with double and triple moves.</summary>
    BladeGod,

    /// <summary>Fly-cutter Go with triple moves only.</summary>
    SickleBrawl,
}
