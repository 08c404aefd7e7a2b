namespace Mochuan.Client.App;

/// <summary>Base of everything that opens above a screen: dialogs, panels and whole pages.</summary>
/// <remarks>What a window needs to know goes into its constructor: AppUIManager.Inst.OpenFGUIByWindow(new ChallengeStartView(roomKey)).</remarks>
public abstract class FGUIWindowBaseView : StageView
{
    public virtual WindowLevel windowLevel => WindowLevel.Normal;

    /// <summary>Everything below is dimmed and takes no taps.</summary>
    public virtual bool isModal => true;

    /// <summary>How dark everything below a modal window gets, 0 to 1.</summary>
    public virtual double alphaModalLayer => 0.5;

    /// <summary>Whether a second window of the class may open above the first.</summary>
    public virtual bool allowDuplicate => true;

    /// <summary>Closed, the window is only hidden; opened again, it comes back with its state.</summary>
    public virtual bool IsResident => false;

    /// <summary>The back key. A window that must be answered does nothing here.</summary>
    public virtual void Back() => Close();

    public void Close() => WindowManger.Inst.Close(this);
}
