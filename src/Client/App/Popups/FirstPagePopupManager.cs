namespace Mochuan.Client.App;

/// <summary>What waits for the user on the home page. It comes one after the other, and only while he sees nothing but that page.</summary>
public sealed class FirstPagePopupManager : SessionSingleton<FirstPagePopupManager>
{
    const double SecondsBetweenLooks = 0.5;

    readonly LinkedList<Action> steps = [];
    DelayedCall? nextLook;
    bool isAsking;

    static bool IsPageFree => SceneMgr.Inst.CurSceneName == SceneType.MainScene && !AppUIManager.Inst.HasPanel;

    public void ResetAndStart() => ResetAndStart(() => { });

    /// <param name="first">Opens what comes before everything else.</param>
    public void ResetAndStart(Action first)
    {
        steps.Clear();
        isAsking = false;
        steps.AddLast(() => Show(first));
        // A new account chooses its name first.
        if (!UserInfoData.Inst.Self.IsRegistered && !AppData.Inst.ThisVersionInReview && !AppData.Inst.ThisVersionIOSInReview)
        {
            steps.AddLast(PopupController.Inst.GetPopupConfigReq);
            foreach (var step in FeatureTable.Inst.Popups)
                steps.AddLast(step);
            steps.AddLast(() => Show(OpenedLinks.Inst.OpenWaiting));
        }
        GoOn();
    }

    /// <summary>A step calls this when it has found nothing to show.</summary>
    public void Next()
    {
        isAsking = false;
        GoOn();
    }

    /// <summary>A step calls this with what it has found. If the user has gone elsewhere meanwhile, it waits for him.</summary>
    public void Show(Action open)
    {
        steps.AddFirst(() =>
        {
            isAsking = false;
            open();
            GoOn();
        });
        Next();
    }

    void GoOn()
    {
        nextLook?.Stop();
        if (isAsking || steps.First is not { } step)
            return;
        if (!IsPageFree)
        {
            nextLook = Delay(SecondsBetweenLooks, GoOn);
            return;
        }
        steps.RemoveFirst();
        isAsking = true;
        step.Value();
    }
}
