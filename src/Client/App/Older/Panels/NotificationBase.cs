namespace Mochuan.Client.App;

/// <summary>Base of the popups that <see cref="NotificationManager"/> stacks, above panels and ordinary windows.</summary>
public abstract class NotificationBase : CachedView
{
    /// <summary>Also the name of its template among "Notifications".</summary>
    public abstract string NotificationName { get; }

    public override WindowLevel windowLevel => WindowLevel.High;

    protected override string TemplateAddress => "Notifications/" + NotificationName;
}
