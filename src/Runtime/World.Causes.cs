namespace Mochuan.Runtime;

/// <summary>Why code runs. An answer comes later than the click that asked for it, and its code still knows that click's cause.</summary>
public sealed partial class World
{
    object? cause;
    bool isInFrame, goesOnAsked;

    /// <summary>Names the cause of what is done now for the user, who has clicked for it or not.</summary>
    public Func<bool, object?> CauseOfClicks { get; set; } = _ => null;

    /// <summary>The cause of the running code.</summary>
    public object? Cause => cause ?? CauseOfClicks(goesOnAsked || !isInFrame);

    /// <summary>The user has clicked or pressed for what the running code does. What a page or a timer does by itself, he has not asked for.</summary>
    public bool IsAsked => Cause is IVisit { IsAsked: true };

    /// <summary>Runs the action as caused by this; null for what the user does now.</summary>
    public void RunFor(object? why, Action action)
    {
        var outer = (cause, goesOnAsked);
        (cause, goesOnAsked) = (why, false);
        try
        {
            action();
        }
        finally
        {
            (cause, goesOnAsked) = outer;
        }
    }

    /// <summary>The action for later: whenever it runs, it has the cause of the code that runs now.</summary>
    public Action ForThisCause(Action action)
    {
        var why = Cause;
        return () => RunFor(why, action);
    }

    /// <summary>From here on the running code belongs to what the user sees now.</summary>
    public void GoOnHere() => (goesOnAsked, cause) = (IsAsked, null);

    /// <summary>Gives the cause for what will come of the running code: what the user sees once it is done. Null when he has not asked for it.</summary>
    public Func<object?> CauseOfAnswer()
    {
        if (!IsAsked)
            return () => null;
        var seen = Cause;
        Post(() => seen = CauseOfClicks(true));
        return () => seen;
    }
}
