using proto.task;

namespace Mochuan.Client.Features.Tasks;

/// <summary>Keeps the state of the money tree, and harvests it.</summary>
public sealed class GoldFarmController : SessionSingleton<GoldFarmController>
{
    bool isHarvesting;

    public event Action? OnTreeStatusUpdateEvent;

    public GoldTreeStatus Tree { get; private set; } = new(AppOnlineTreeStatus.AOTS_DID_NOT_GROW, new());

    public async void RequestTreeStatus() => ResponeTreeStatus((await TaskService.FetchAppOnlineTreeStatusRequest(this).Quietly()).Reply);

    /// <summary>False for a reply that tells nothing of the tree.</summary>
    public bool ResponeTreeStatus(FetchAppOnlineTreeStatusResponse? reply)
    {
        if (reply is not { status: { } status })
            return false;
        Tree = Tree with { WaitingWords = reply.waiting_words ?? "", TipContent = reply.tip_content ?? "", Brief = reply.brief_desc ?? "" };
        Store(reply.tree_status, status);
        return true;
    }

    public void StoreAppOnlineTreeStatusNotify(AppOnlineTreeStatusNotify push)
    {
        if (push is { result: 0 or null, status: { } status })
            Store(push.tree_status, status);
    }

    /// <summary>The home page's step: the first crop of the day is offered there once it is ripe.</summary>
    public async void OfferFirstHarvest()
    {
        var reply = (await TaskService.FetchAppOnlineTreeStatusRequest(this).Quietly()).Reply;
        if (ResponeTreeStatus(reply) && IsFirstCrop())
            FirstPagePopupManager.Inst.Show(() =>
            {
                // He may have harvested it before he came back to the page.
                if (IsFirstCrop())
                    AppUIManager.Inst.OpenFGUIByWindow(new GoldFarmResultView(Tree.Picture, reply!) { IsSilent = true });
            });
        else
            FirstPagePopupManager.Inst.Next();

        bool IsFirstCrop() => Tree is { IsRipe: true, Status.cur_sub_id: 1 };
    }

    /// <param name="harvested">Gets the server's words for the crop.</param>
    /// <param name="refused">Runs when there is nothing to harvest, which the user has been told.</param>
    public async void RequestGetTreeAward(Action<string> harvested, Action? refused = null)
    {
        if (isHarvesting)
            return;
        isHarvesting = true;
        var answer = await TaskService.GetAppOnlineTreeAwardRequest(this, Tree.Status.tree_type ?? 0);
        isHarvesting = false;
        Refresh();
        if (answer.Reply is { status: { } status } reply)
        {
            Store(reply.tree_status, status);
            harvested(reply.award_desc ?? "");
        }
        else
            refused?.Invoke();
    }

    /// <summary>Asks for all that a harvest changes.</summary>
    public void Refresh()
    {
        RequestTreeStatus();
        TaskController.Inst.GetTaskAwardCount();
        UserInfoData.Inst.UpdateSelfInfo();
    }

    void Store(int? stage, TaskOnlineTreeCurStatus status)
    {
        Tree = Tree with { Stage = (AppOnlineTreeStatus)(stage ?? 0), Status = status };
        OnTreeStatusUpdateEvent?.Invoke();
    }
}
