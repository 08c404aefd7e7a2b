namespace Mochuan.Client.App;

/// <summary>The stack of popups: they stay visible below each other, and any of them can be closed by its name.</summary>
public sealed class NotificationManager : SingletonBase<NotificationManager>
{
    readonly ViewCache<NotificationBase> popups = new();

    public NotificationBase? CurrentNotification => popups.Top;

    public bool IsEmpty => CurrentNotification is null;

    /// <summary>Null when the popup's template cannot be shown.</summary>
    public T? Add<T>() where T : NotificationBase, new() => popups.Show<T>();

    /// <summary>False when no popup of this name is open.</summary>
    public bool Remove(string name, bool destroy)
    {
        if (popups.Open.LastOrDefault(popup => popup.NotificationName == name) is not { } found)
            return false;
        popups.Close(found);
        if (destroy)
            popups.Delete(found);
        return true;
    }

    /// <summary>Deletes every popup, open or cached.</summary>
    public void Clear() => popups.Clear();

    protected override void Init() => AppUIManager.Inst.Emptied += Clear;
}
