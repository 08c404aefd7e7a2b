namespace Mochuan.Client.App;

/// <summary>Base of the screens. A new one is a class, its template and a line in its feature's AddTo.</summary>
public abstract class EventViewSceneBase : StageView
{
    /// <summary>The screen's name in <see cref="SceneType"/>, which is also its template's.</summary>
    public abstract string SceneName { get; }

    /// <summary>The user's clock runs, in a game or a problem battle: nothing may cover the board, and only the screen itself leads away from it.</summary>
    public virtual bool IsPlaying => false;

    public sealed override WindowLevel windowLevel => WindowLevel.Scene;

    public sealed override bool isModal => false;

    protected sealed override string TemplateAddress => SceneName;

    /// <summary>The back key with no window open. Screens whose back button does more than lead to another screen do the same here.</summary>
    public virtual void OnEscapeKeyBack() => StackEixtUIManger.Inst.LeaveScreen(SceneName);

    internal sealed override void TakeBackKey() => OnEscapeKeyBack();
}
