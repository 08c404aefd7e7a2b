namespace Mochuan.Client.App;

/// <summary>The unit of a timed task's delay.</summary>
public enum TimeType
{
    Millisecond,
    Second,
    Minute,
    Hour,
    Day,
}
