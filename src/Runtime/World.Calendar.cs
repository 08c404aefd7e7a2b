namespace Mochuan.Runtime;

/// <summary>The date and the random numbers of a world, which a test can set.</summary>
public sealed partial class World
{
    DateTimeOffset? calendarStart;

    /// <summary>The local time. It is the machine's until it is set; from then on it advances with the frames.</summary>
    public DateTimeOffset Now
    {
        get => calendarStart?.AddSeconds(Time).ToLocalTime() ?? DateTimeOffset.Now;
        set => calendarStart = value.AddSeconds(-Time);
    }

    public DateOnly Today => DateOnly.FromDateTime(Now.DateTime);

    /// <summary>For lots and picks, never for secrets.</summary>
    public Random Chance { get; set; } = new();
}
