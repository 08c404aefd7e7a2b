using proto.item_mgr;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>The free cards, each of which pays one entry to the double field.</summary>
public sealed class ItemMgrController : SessionSingleton<ItemMgrController>
{
    /// <summary>The latest count; 0 until one has come.</summary>
    public int Count { get; private set; }

    /// <summary>The coins that the winner of a game with a card gets.</summary>
    public long Award { get; private set; }

    public event Action? ActionMultiFreeCount;

    public static void ShowItemMgr(int count, long award, Action? closed = null) =>
        AppUIManager.Inst.OpenFGUIByWindow(new ItemMgrView(count, award) { OnClosed = closed });

    /// <summary>Asks for the day's cards, until a request of this day has been granted. A window tells of them.</summary>
    public async void ObtainMultiFreeRequest(Action? closed = null)
    {
        var uid = UserInfoData.Inst.Self.uid;
        var (key, today) = ($"DayObtainMultiFreeRequest{uid}", World.Today.ToString("O"));
        if (World.Preferences.GetText(key, "") == today)
            return;
        var answer = await ChannelMgr.Inst.Ask<ObtainMultiFreeRequest, ObtainMultiFreeResponse>(
            this, (int)MessageID.OBTAIN_MULTI_FREE, new() { uid = uid }, ServerType.SVR_TYPE_ITEM_MGR).Quietly();
        if (answer.Reply is not { } reply)
            return;
        World.Preferences.SetText(key, today);
        if (reply.obtain_count is not (> 0 and var count))
            return;
        GetMultiFreeRequest();
        ShowItemMgr(count, reply.winner_award_money ?? 0, closed);
    }

    public async void GetMultiFreeRequest()
    {
        var answer = await ChannelMgr.Inst.Ask<GetMultiFreeRequest, GetMultiFreeResponse>(
            this, (int)MessageID.GET_MULTI_FREE, new(), ServerType.SVR_TYPE_ITEM_MGR).Quietly();
        if (answer.Reply is not { } reply)
            return;
        (Count, Award) = (reply.count ?? 0, reply.winner_award_money ?? 0);
        ActionMultiFreeCount?.Invoke();
    }
}
