namespace Mochuan.Client.Ui;

/// <summary>Obeys what web pages ask of the client, as long as they are the service's own.</summary>
public sealed class OnJSCallBack
{
    bool isOwnPage = true;

    /// <summary>Until the next page is there the last one can still speak, and a frame speaks beside its page: all have to be the service's own.</summary>
    public void OnPageStarts(string address) => isOwnPage &= ServiceSettings.Inst.IsOwn(address);

    /// <summary>Where a page did not come, the last one may still be there.</summary>
    public void OnPageEnds(string address, bool isSuccess) => isOwnPage = isSuccess && ServiceSettings.Inst.IsOwn(address);

    /// <summary>Takes a message of the page: a JSON object that names its action, or from older pages a bare word.</summary>
    public void OnJSCall(string message)
    {
        if (!isOwnPage)
        {
            LegacyQivwq.Log.Error("Somebody else's web page asked for something and was refused");
            return;
        }
        var action = CGIMaker.ReadJson(message).GetJsonString("action");
        switch (action.Length > 0 ? action : message.Split('=')[0])
        {
            case "close":
                Msgs.Inst.Fire(eEventType.CLOSE_WEB_VIEW);
                break;
            case "jumpToShop":
                AppUIManager.Inst.CreatSceneUI(SceneType.QivShopScene);
                break;
            case "study" or "privateCoach":
                Msgs.Inst.Fire(eEventType.CLOSE_WEB_VIEW);
                ComingFeatures.Announce();
                break;
            default:
                LegacyQivwq.Log.Info("A web page asked for something that this client does not do");
                break;
        }
    }
}
