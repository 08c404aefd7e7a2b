namespace Mochuan.Practice.Engine;

/// <summary>The order in which waiting work gets an engine.</summary>
public enum Urgency
{
    /// <summary>A move or a count of a running game.</summary>
    Game,

    /// <summary>An analysis that somebody is waiting for.</summary>
    Asked,

    Background,
}
