namespace Mochuan.Client.App;

/// <summary>Base of the windows above a screen: dialogs, panels and whole pages.</summary>
/// <remarks>
/// A window is its own request.
/// What it needs goes into its constructor: AppUIManager.Inst.OpenFGUIByWindow(new ChallengeStartView(roomKey)).
/// </remarks>
public abstract class FGUIWindowBaseView : StageView
{
    /// <summary>The requested key. A window that others close or find by key overrides it with a short one.</summary>
    public virtual string HashKey => $"{windowLevel}{_componentInfo}{GetType().FullName}";

    /// <summary>The window's data. Its text is part of the key, so a window about something else is no duplicate.</summary>
    protected virtual object? _componentInfo => null;

    /// <summary>The key that it got: a second window under the same key has a number added.</summary>
    public string _keyID { get; internal set; } = "";

    /// <summary>Whether it may open while another window has its key.</summary>
    public virtual bool allowDuplicate => true;

    /// <summary>Closed, the window is only hidden; opened again, it comes back with its state.</summary>
    public virtual bool IsResident => false;

    /// <summary>Here the user's time runs: offers that he has not asked for stay away.</summary>
    public virtual bool IsTimed => false;

    /// <summary>The back key. A window that must be answered does nothing here.</summary>
    public virtual void Back() => Close();

    public void Close()
    {
        AppUIManager.Inst.Forget(this);
        var isWaitedFor = World.Current.Cause is Visit { Lasts: true };
        // The key of a closed window may be another one's by now.
        if (Shown)
            Msgs.Inst.Fire(eEventType.HIDE_FGUI_WINDOW_ADDPANEL, _keyID);
        // Code that closes its own page goes on below it.
        if (isWaitedFor)
            World.Current.GoOnHere();
    }

    /// <summary>At each opening. The request is the window itself or, when a resident one comes back, the new one with the new data.</summary>
    protected internal virtual void InitInfo(FGUIWindowBaseView request) { }

    private protected sealed override bool MayOpen => AppUIManager.Inst.Admits(this);

    internal sealed override void TakeBackKey() => Back();
}
