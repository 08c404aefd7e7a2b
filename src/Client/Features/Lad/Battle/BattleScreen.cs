namespace Mochuan.Client.Features.Lad;

/// <summary>Base of the screens before and after a battle: Escape, Home and Space do what the back button does.</summary>
public abstract class BattleScreen : EventViewSceneBase
{
    public abstract override void OnEscapeKeyBack();

    protected override void Bind(Template root)
    {
        root.OnClick("backBtn", OnEscapeKeyBack);
        Layer.KeyDown += (_, e) =>
        {
            if (e.Key is Key.Home or Key.Space)
                OnEscapeKeyBack();
        };
    }
}
