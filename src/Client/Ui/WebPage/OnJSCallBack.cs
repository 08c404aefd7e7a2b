namespace Mochuan.Client.Ui;

/// <summary>Runs the commands that the service's own web pages send to the client.</summary>
public sealed class OnJSCallBack
{
    /// <summary>The addresses that started loading since the last page finished: the next page, its redirects and its frames.</summary>
    readonly List<string> started = [];

    bool isOwnPage = true;

    public static bool IsOwn(string address) => ServiceSettings.Inst.IsOwn(address) || PackagedPage.IsAt(address);

    /// <summary>
    /// The previous page can send messages until the next has loaded, and so can frames:
    /// all have to be the service's own.
    /// </summary>
    public void OnPageStarts(string address)
    {
        started.Add(address);
        isOwnPage &= IsOwn(address);
    }

    /// <summary>After a failed load the previous page may still be shown.</summary>
    public void OnPageEnds(string address, bool isSuccess)
    {
        isOwnPage = isSuccess && IsOwn(address) && started.Skip(started.IndexOf(address)).All(IsOwn);
        started.Clear();
    }

    /// <summary>Takes a message of the page: a JSON object that names its action, or from older pages a plain text.</summary>
    public void OnJSCall(string message)
    {
        if (!isOwnPage)
        {
            Log.Error("Somebody else's web page asked for something and was refused");
            return;
        }
        var action = JsonFields.ReadJson(message).GetJsonString("action") is { Length: > 0 } named ? named : PlainAction(message);
        switch (action)
        {
            case "close":
                Msgs.Inst.Fire(eEventType.CLOSE_WEB_VIEW);
                break;
            case "jumpToShop":
                Msgs.Inst.Fire(eEventType.CLOSE_WEB_VIEW);
                Entrances.Open.Shop();
                break;
            case "study" or "privateCoach":
                Msgs.Inst.Fire(eEventType.CLOSE_WEB_VIEW);
                Entrances.Open.PagePurchase(action, message);
                break;
            case "share" or "shareUrl" or "shareToMC" or "shareToPV" or "shareToPVZone" or "shareToYP" or "shareToYPZone":
                Entrances.Open.PageShare(action, message);
                break;
            case "Portrait" or "AutoRotation":
                // A desktop window has no orientation.
                break;
            default:
                Log.Info("A web page asked for something that this client does not do");
                break;
        }
    }

    /// <summary>A purchase is known by a word somewhere in the text that describes the goods.</summary>
    static string PlainAction(string message) =>
        message.Contains("study") ? "study"
        : message.Contains("privateCoach") || message.StartsWith("privateCoach", StringComparison.OrdinalIgnoreCase) ? "privateCoach"
        : message;
}
