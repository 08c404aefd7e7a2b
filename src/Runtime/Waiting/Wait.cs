namespace Mochuan.Runtime;

/// <summary>What a routine waits for before it goes on.</summary>
public sealed class Wait
{
    readonly Func<World, Func<bool>?> begin;

    Wait(Func<World, Func<bool>?> begin) => this.begin = begin;

    /// <summary>Until the next frame.</summary>
    public static Wait Frame { get; } = new(world =>
    {
        var begunIn = world.FrameCount;
        return () => world.FrameCount > begunIn;
    });

    /// <summary>Until everything else of this frame is done.</summary>
    public static Wait EndOfFrame { get; } = new(_ => null);

    /// <summary>So many seconds of game time.</summary>
    public static Wait Seconds(double seconds) => new(world =>
    {
        var due = world.Time + seconds;
        return () => world.IsDue(due);
    });

    public static Wait Until(Func<bool> isOver) => new(_ => isOver);

    public static Wait For(Routine routine) => Until(() => routine.IsOver);

    /// <summary>Until the task has completed or failed; the routine looks at its outcome.</summary>
    public static Wait For(Task task) => Until(() => task.IsCompleted);

    internal Func<bool>? Begin(World world) => begin(world);
}
