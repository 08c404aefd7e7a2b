namespace Mochuan.Client.Features.Tasks;

/// <summary>Tasks and their awards: the task centre, the money tree, the lottery and the season pass.</summary>
static class TasksFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.SVR_TYPE_TASK, _ => TaskService.Process);
        client.Route(ServerType.SVR_TYPE_LOTTERY_SVR, _ => LotteryService.Process);
        client.Route(ServerType.SVR_TYPE_QIV_PUSH, _ => JPushPlugin.OnReceiveNotification);
        client.Screen(SceneType.TaskScene, () => new TaskView());
        client.Screen(SceneType.GoldFarmScene, () => new GoldFarmView());
        client.Tab(5, new(UI_FSceneBottom.TaskTab, "task", "任务", SceneBottomFunctionHandler.TaskClickHandler)
        {
            Count = () => TaskController.Inst.RefreshCount(),
        });
        client.Popup(2, OfferHarvest);
        foreach (var tree in (int[])[TreeProps.PeachTreeShopItemID, TreeProps.FairyTreeShopItemID])
            client.UsedItem(tree, error => TreeProps.ShowConsumePropResultErrorCode(error, tree, ""));
        client.HostCallback("OnOpenNotification", JPushPlugin.OnOpenNotification);
        client.HostCallback("OnGetRegistrationId", id => JPushPlugin.Inst.OnGetRegistrationId(id));
        client.HostCallback("OnCheckNotificationPremissionIOS", status => JPushPlugin.Inst.OnCheckNotificationPremissionIOS(status));
        client.SignedIn += () => JPushController.Inst.FetchJPushRegistrationCfgRequest();
        client.Connected += () => TaskController.Inst.GetTaskAwardCount();
    }

    /// <summary>Who has just been through several offers is spared the tree.</summary>
    static void OfferHarvest()
    {
        if (Shop.ActivityController.Inst.ShowCount > 1)
            FirstPagePopupManager.Inst.Next();
        else
            GoldFarmController.Inst.OfferFirstHarvest();
    }
}
