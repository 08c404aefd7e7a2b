namespace Mochuan.Client.App;

/// <summary>What panels and popups share: each is made once and, closed, waits for its next showing until the screen changes.</summary>
public abstract class CachedView : StageView
{
    public bool IsShow => Shown;

    /// <summary>The back key; the view decides how it closes.</summary>
    public abstract void OnEscapeKeyBack();

    /// <summary>Looks up the children of <see cref="StageView.Root"/> and wires their clicks. Runs once.</summary>
    protected abstract void OnInit();

    /// <summary>Before every opening.</summary>
    protected internal virtual void OnReset() { }

    protected internal virtual void OnShow() => Shown = true;

    protected internal virtual void OnHide() => Shown = false;

    protected internal virtual void OnDelete()
    {
        if (IsShow)
            OnHide();
    }

    protected internal virtual void OnNetMessage() { }

    protected sealed override void Bind(Template root) => OnInit();

    internal override void TakeBackKey() => OnEscapeKeyBack();
}
