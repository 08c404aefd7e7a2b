using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Mochuan.Tests;

/// <summary>The one clock of all worlds of a test, servers and clients alike. Their frames pass only while the test waits here.</summary>
/// <remarks>Unless it is told to jump, it runs no faster than real time and stands still while the machine is busy: nothing times out by chance.</remarks>
sealed class TestClock
{
    /// <summary>Less than any request of a client waits for its reply, or a link for its other side.</summary>
    const double LongestJump = 0.5;

    static readonly TimeSpan Frame = TimeSpan.FromSeconds(World.FrameSeconds);

    /// <summary>A Wednesday morning: what tests see by the calendar must not depend on when they run.</summary>
    public static readonly DateTimeOffset FirstDay = new(new DateTime(2026, 10, 14, 10, 0, 0, DateTimeKind.Local));

    long lastTick = Stopwatch.GetTimestamp();

    /// <summary>Whoever has a world runs its frame here.</summary>
    public event Action<TimeSpan>? Ticked;

    public TimeSpan Now { get; private set; }

    public DateTimeOffset Date => FirstDay + Now;

    /// <summary>While this holds, time passes ten times more slowly: an engine on a busy machine must not look like a silent server.</summary>
    public Func<bool> IsHeldBack { get; set; } = () => false;

    /// <summary>Lets a frame pass, as long as it has really been or else a usual one.</summary>
    public void Tick()
    {
        var passed = Stopwatch.GetElapsedTime(lastTick);
        Advance((passed < Frame ? passed : Frame) / (IsHeldBack() || SocketPace.IsBehind ? 10 : 1));
    }

    public void Until(Func<bool> hasHappened, [CallerArgumentExpression(nameof(hasHappened))] string what = "") =>
        Waiting.Until(hasHappened, Tick, what);

    /// <summary>Lets seconds pass as fast as the sockets can follow: with plain jumps every reply would be late on a busy machine.</summary>
    public void Pass(double seconds)
    {
        // In two jumps at least: one for a request, one for its reply.
        var jumps = Math.Max(2, (int)Math.Ceiling(seconds / LongestJump));
        for (var jump = 0; jump < jumps; jump++)
        {
            SocketPace.CatchUp();
            Jump(seconds / jumps);
        }
    }

    /// <summary>Lets exactly so many seconds pass, frame by frame, without waiting for the sockets.</summary>
    public void Jump(double seconds)
    {
        for (var frame = 0; frame < seconds / World.FrameSeconds; frame++)
            Advance(Frame);
    }

    /// <summary>The same in long frames, as on a machine that is slow to draw. What was sent before each has arrived.</summary>
    public void Leap(double seconds)
    {
        var frames = Math.Max(1, (int)Math.Ceiling(seconds / LongestJump));
        for (var frame = 0; frame < frames; frame++)
        {
            SocketPace.CatchUp();
            Advance(TimeSpan.FromSeconds(seconds / frames));
        }
    }

    void Advance(TimeSpan passed)
    {
        lastTick = Stopwatch.GetTimestamp();
        Now += passed;
        Ticked?.Invoke(Now);
    }
}
