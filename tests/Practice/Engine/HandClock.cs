namespace Mochuan.Tests.Practice;

/// <summary>Time for the engine pool that passes only when the test says so. It keeps the latest timer alone, as the pool does.</summary>
sealed class HandClock : TimeProvider
{
    TimeSpan now;
    (TimeSpan Due, Action Ring)? alarm;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => now.Ticks;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        alarm = (now + dueTime, () => callback(state));
        return base.CreateTimer(callback, state, Timeout.InfiniteTimeSpan, period);
    }

    public void Pass(TimeSpan time)
    {
        now += time;
        if (alarm?.Due <= now)
            alarm.Value.Ring();
    }
}
