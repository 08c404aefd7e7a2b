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
        var score = await TaskService.GetFetchSeasonScoreTaskInfoRequest(this);
        if (score is not { result: 0 or null })
        {
            Tips.Show(StrUtil.GetStr("网络异常，获取数据失败"));
            HasFailed = true;
            TellChange();
            return;
        }
        var awards = await TaskService.GetFetchSeasonTaskInfoRequest(this);
        Store(new(score, awards is { result: 0 or null } ? awards : Track?.Awards ?? new()));
    }

    public void Store(SeasonTrack track)
    {
        Track = track;
        TellChange();
    }

    public async void GetM_GetSeasonGoodsCfgRequest()
    {
        if (await ShopCommand.M_GetSeasonGoodsCfgRequest(this) is not { goods: { } goods })
            return;
        Goods = new(goods);
        TellChange();
    }

    public void BuyPermit() => PayShopController.Inst.OpenPayShopView(Goods is null ? null : new ShopInfo(Goods));

    public async void ClaimAll()
    {
        if (isClaiming || Track is not { } track)
            return;
        isClaiming = true;
        if (track.HasEarlierAwards)
        {
            var reply = await TaskService.GetAllSeasonAwardRequest(this);
            ShowAwardResultOk(track, reply?.result, reply?.award_list);
        }
        else if (track.Awards.cur_season_award_count > 0)
        {
            var reply = await TaskService.GetCurSeasonAwardRequest(this);
            ShowAwardResultOk(track, reply?.result, reply?.award_list);
        }
        else
            Tips.Show(StrUtil.GetStr("没有可领取的奖励"));
        isClaiming = false;
    }

    /// <param name="awards">Null when no answer came.</param>
    void ShowAwardResultOk(SeasonTrack track, int? result, List<AwardCfg>? awards)
    {
        Refresh();
        UserInfoData.Inst.UpdateSelfInfo();
        if (awards is null)
            Tips.Show(StrUtil.GetStr("领取失败"));
        else if (result is not (0 or null))
            Tips.Show(StrUtil.GetStr("领取异常：") + result);
        else if (awards.Count == 0)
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
