/*
 * Lists the requests that the current client still waits for, and acts as the time source for web
 * requests. The list is read by reflection from the client's singletons at each call and needs no
 * instance. The web part is per instance: a timer becomes an entry in a shared list, and leaves it
 * when the clock's tick reaches its due time or its owner disposes it. The length of that list is
 * thus the number of open web requests.
 */
using System.Collections;
using System.Reflection;

namespace Mochuan.Tests.Endurance;

/// <summary>What a client has asked on its links and still waits for. It also measures the time limits of web requests by the test's clock.</summary>
sealed class OpenRequests : TimeProvider
{
    readonly TestClock clock;
    readonly List<Limit> limits = [];

    public OpenRequests(TestClock clock)
    {
        this.clock = clock;
        clock.Ticked += EndLimits;
    }

    /// <summary>Those of the current world, by server type and message id, each as often as it is open.</summary>
    public static List<string> Names
    {
        get
        {
            if (Field(ChannelMgr.Inst, "_qgwChannel") is not { } gateway)
                return [];
            // A null or infinite deadline fails this pattern, so such messages do not count as
            // awaited.
            var sent = ((IEnumerable)Field(gateway, "SendMsgList")!).Cast<object>().Where(request => Field(request, "Deadline") is < double.PositiveInfinity);
            // A key holds the server type in its upper 32 bits and the message id in the lower:
            // 0x0000000300000007 becomes "3:7".
            return
            [
                .. Awaited(gateway).Concat(Awaited(NetCommandsFactory.Inst.TransitOtherCommands)).Select(key => $"{key >> 32}:{(uint)key}"),
                .. sent.Select(request => $"{Field(request, "svrType")}:{Field(request, "messageId")}"),
            ];
        }
    }

    /// <summary>How many web requests are open.</summary>
    public int OnWeb
    {
        get
        {
            lock (limits)
                return limits.Count;
        }
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var limit = new Limit(this, clock.Now + dueTime, () => callback(state));
        lock (limits)
            limits.Add(limit);
        return limit;
    }

    void EndLimits(TimeSpan now)
    {
        List<Limit> over;
        // Only the search holds the lock. Ending a limit removes it from this list and runs
        // foreign code.
        lock (limits)
            over = limits.FindAll(limit => limit.Due <= now);
        over.ForEach(limit => limit.End());
    }

    static IEnumerable<long> Awaited(object holder)
    {
        var lines = (IDictionary)Field(Field(holder, "requestCallbacks")!, "lines")!;
        // A key with three waiting callbacks comes three times, so callers can subtract earlier
        // requests one by one.
        return lines.Keys.Cast<long>().SelectMany(key => Enumerable.Repeat(key, ((ICollection)lines[key]!).Count));
    }

    /// <summary>Nothing public tells what is waited for.</summary>
    static object? Field(object holder, string name)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        // GetField does not return a base class's private fields, hence the climb.
        for (var type = holder.GetType(); type is not null; type = type.BaseType)
            if ((type.GetField(name, any) ?? type.GetField($"<{name}>k__BackingField", any)) is { } field)
                return field.GetValue(holder);
        throw new MissingFieldException(holder.GetType().Name, name);
    }

    sealed class Limit(OpenRequests owner, TimeSpan due, Action end) : ITimer
    {
        public TimeSpan Due => due;

        public void End()
        {
            // Leaves the list first, so the callback already sees the lower count and a later tick
            // cannot end it again.
            Dispose();
            end();
        }

        public bool Change(TimeSpan dueTime, TimeSpan period) => true;

        public void Dispose()
        {
            // Removing an absent entry does nothing, so disposing after the end is harmless.
            lock (owner.limits)
                owner.limits.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
