using Mochuan.Client.Features.Shop;
using proto.task;

namespace Mochuan.Client.Features.Tasks;

/// <summary>Keeps the latest of the season, claims its awards and buys its pass.</summary>
public sealed class PermitController : WatchedSingleton<PermitController>
{
    bool isClaiming;

    /// <summary>Null until the first answer.</summary>
    public SeasonTrack? Track { get; private set; }

    /// <summary>The last request for the season has brought nothing.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>The pass as the shop sells it.</summary>
    public GoodsItem? Goods { get; private set; }

    public static void ShowPermitView(int tabType) => AppUIManager.Inst.OpenFGUIByWindow(new PermitView(tabType));

    /// <summary>Only the watchers of that room are told.</summary>
    public static void RoomVoteRebateNotify(RoomVoteRebateNotify notice)
    {
        if (notice.is_trigger_rebate == true && RoomManage.getLiveRoom.IsAt(notice.room_key))
            PermitSpecialView.Offer(notice.vip_rebate_money ?? 0, notice.season_vip_level > 0, () => ShowPermitView(PermitView.AwardsTab));
    }

    public async void Refresh()
    {
        HasFailed = false;
        var (asksScore, asksAwards) = (TaskService.GetFetchSeasonScoreTaskInfoRequest(this).Quietly(), TaskService.GetFetchSeasonTaskInfoRequest(this).Quietly());
        if ((await asksScore).Reply is { } score && ((await asksAwards).Reply ?? Track?.Awards) is { } awards)
        {
            Store(new(score, awards));
            return;
        }
        HasFailed = true;
        TellChange();
    }

    public void Store(SeasonTrack track)
    {
        Track = track;
        TellChange();
    }

    public async void GetM_GetSeasonGoodsCfgRequest()
    {
        if ((await ShopCommand.M_GetSeasonGoodsCfgRequest(this).Quietly()).Reply is not { goods: { } goods })
            return;
        Goods = new(goods);
        TellChange();
    }

    /// <summary>What the shop has not told is asked for again, for the next press.</summary>
    public void BuyPermit()
    {
        if (Goods is null)
            GetM_GetSeasonGoodsCfgRequest();
        PayShopController.Inst.OpenPayShopView(Goods is null ? null : new ShopInfo(Goods));
    }

    public async void ClaimAll()
    {
        if (isClaiming || Track is not { } track)
            return;
        isClaiming = true;
        var awards = track.HasEarlierAwards
            ? (await TaskService.GetAllSeasonAwardRequest(this)).Reply?.award_list
            : (await TaskService.GetCurSeasonAwardRequest(this)).Reply?.award_list;
        isClaiming = false;
        Refresh();
        UserInfoData.Inst.UpdateSelfInfo();
        if (awards is null)
            return;
        if (awards.Count == 0)
            Tips.Show(StrUtil.GetStr("没有可领取的奖励"));
        else
        {
            var byCoins = awards.ToLookup(award => award.type == (int)TaskAwardType.TASK_AWARD_MONEY);
            AwardView.Show(
                byCoins[true].Any() ? Award.Coins(byCoins[true].Sum(award => award.count ?? 0)) : null,
                [.. byCoins[false].Select(award => Award.Item(track.PictureOf(award), SeasonTrack.WordsOf(award).Label, award.count ?? 1))]);
        }
    }
}
