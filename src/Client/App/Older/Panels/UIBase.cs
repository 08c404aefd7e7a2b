namespace Mochuan.Client.App;

/// <summary>Base of the panels that <see cref="UIManager"/> stacks.</summary>
public abstract class UIBase : CachedView
{
    /// <summary>Also the name of its template among "UIPrefabs".</summary>
    public abstract string UIName { get; }

    protected override string TemplateAddress => "UIPrefabs/" + UIName;

    /// <summary>Shown by <see cref="AppUIManager.AddObjectToUI"/>: in no stack and no cache.</summary>
    internal bool IsFree { get; init; }

    internal sealed override void TakeBackKey()
    {
        if (IsFree)
            TakeOff();
        else
            OnEscapeKeyBack();
    }
}
