using Avalonia.Threading;

namespace Mochuan.Client.Ui;

/// <summary>
/// Tells a key that is held down from one that is pressed again.
/// X11 repeats a held key as a release with a press right behind it: a release counts once nothing has followed.
/// </summary>
sealed class HeldKey
{
    DispatcherOperation? release;
    bool isHeld;

    /// <returns>False for the repetition of a held key.</returns>
    public bool Press()
    {
        release?.Abort();
        var isNew = !isHeld;
        isHeld = true;
        return isNew;
    }

    public void Release() => release = Dispatcher.UIThread.InvokeAsync(() => { isHeld = false; }, DispatcherPriority.Background);
}
