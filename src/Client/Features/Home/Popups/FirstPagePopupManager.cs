namespace Mochuan.Client.Features.Home.Popups;

/// <summary>What waits for the user on the home page, shown one after the other.</summary>
public sealed class FirstPagePopupManager : SessionSingleton<FirstPagePopupManager>
{
    readonly Queue<Action> steps = new();

    public void ResetAndStart()
    {
        // A new account chooses its name first.
        if (UserInfoData.Inst.Self.IsRegistered)
            return;
        steps.Clear();
        if (!AppData.Inst.ThisVersionInReview && !AppData.Inst.ThisVersionIOSInReview)
        {
            steps.Enqueue(PopupController.Inst.GetPopupConfigReq);
            steps.Enqueue(Shop.ActivityController.Inst.M_GetHomePagePopupGoodsCfgRequest);
            steps.Enqueue(OfferHarvest);
            steps.Enqueue(OpenedLinks.Inst.OpenWaiting);
        }
        Next();
    }

    /// <summary>Each step calls this when it is done. On any other screen the queue waits.</summary>
    public void Next()
    {
        if (SceneMgr.Inst.CurSceneName == SceneType.MainScene && steps.TryDequeue(out var step))
            step();
    }

    /// <summary>Who has just been through several offers is spared the tree.</summary>
    void OfferHarvest()
    {
        if (Shop.ActivityController.Inst.ShowCount > 1)
            Next();
        else
            Tasks.GoldFarmController.Inst.OfferFirstHarvest();
    }
}
