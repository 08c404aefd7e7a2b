namespace Mochuan.Client.App;

/// <summary>Base of the windows above a screen: dialogs, panels and whole pages.</summary>
/// <remarks>
/// A window is its own request.
/// What it needs goes into its constructor: AppUIManager.Inst.OpenFGUIByWindow(new ChallengeStartView(roomKey)).
/// </remarks>
public abstract class FGUIWindowBaseView : StageView
{
    /// <summary>What makes it the same window as another.</summary>
    public virtual string HashKey => $"{windowLevel}{_componentInfo}{GetType().FullName}";

    /// <summary>The window's data. Its text is part of the key, so a window about something else is no duplicate.</summary>
    protected virtual object? _componentInfo => null;

    /// <summary>Whether it may open while another window has its key.</summary>
    public virtual bool allowDuplicate => true;

    /// <summary>The user works against the clock in this window, so no offer that he has not asked for opens above it.</summary>
    public virtual bool IsTimed => false;

    /// <summary>The back key. A window that must be answered does nothing here.</summary>
    public virtual void Back() => Close();

    public void Close()
    {
        AppUIManager.Inst.Forget(this);
        var isWaitedFor = World.Current.Cause is Visit { Lasts: true };
        if (Shown)
            TakeOff();
        // Code that closes its own page goes on below it.
        if (isWaitedFor)
            World.Current.GoOnHere();
    }

    /// <summary>Closes the window by itself. A click that was meant for it and comes a moment later presses nothing below.</summary>
    public void Expire()
    {
        if (Shown)
            Layer.TakesLateClicks = true;
        Close();
    }

    private protected sealed override bool MayOpen => AppUIManager.Inst.Admits(this);

    internal sealed override void TakeBackKey() => Back();
}
