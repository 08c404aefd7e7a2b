namespace Mochuan.Client.App;

/// <summary>Base of the screens. A new one is a class, its template and a line in its feature's AddTo.</summary>
public abstract class EventViewSceneBase : StageView
{
    /// <summary>The screen's name in <see cref="SceneType"/>, which is also its template's.</summary>
    public abstract string SceneName { get; }

    public sealed override WindowLevel windowLevel => WindowLevel.Scene;

    public sealed override bool isModal => false;

    protected sealed override string TemplateAddress => SceneName;

    /// <summary>The back key with no window open. Screens whose back button does more than lead to another screen do the same here.</summary>
    public virtual void OnEscapeKeyBack() => StackEixtUIManger.Inst.LeaveScreen(SceneName);

    internal sealed override void TakeBackKey() => OnEscapeKeyBack();
}
