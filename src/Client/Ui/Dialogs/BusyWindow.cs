namespace Mochuan.Client.Ui.Dialogs;

/// <summary>A window that shows that the client is waiting. Several may run, each with its own time, but only the latest is seen.</summary>
public abstract class BusyWindow : FGUIWindowBaseView
{
    /// <summary>Darker than under a dialog: the mark and its text stand on it directly.</summary>
    public sealed override double alphaModalLayer => 0.82;

    /// <summary>What was waited for must not wait for a picture of this window.</summary>
    protected sealed override void OnEnabled() => Layer.FadesOut = false;

    protected sealed override void OnLateUpdate() => Root.IsVisible = AppUIManager.Inst.GetForwardUI() == this;
}
