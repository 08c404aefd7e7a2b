namespace Mochuan.Runtime;

/// <summary>Why code runs. An answer comes later than the click that asked for it, and its code still knows that click's cause.</summary>
public sealed partial class World
{
    object? cause;

    /// <summary>Names the cause of what is clicked now.</summary>
    public Func<object?> CauseOfClicks { get; set; } = () => null;

    /// <summary>The cause of the running code.</summary>
    public object? Cause => cause ?? CauseOfClicks();

    /// <summary>The user has clicked or pressed for what the running code does. What a page or a timer does by itself, he has not asked for.</summary>
    public bool IsAsked => Cause is IVisit { IsAsked: true };

    /// <summary>The running code belongs to a frame, and to no click.</summary>
    public bool IsInFrame { get; private set; }

    /// <summary>Runs the action as caused by this; null for what the user does now.</summary>
    public void RunFor(object? why, Action action)
    {
        var outer = cause;
        cause = why;
        try
        {
            action();
        }
        finally
        {
            cause = outer;
        }
    }

    /// <summary>From here on the running code belongs to what the user sees now.</summary>
    public void GoOnHere() => cause = null;
}
