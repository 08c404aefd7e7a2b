namespace Mochuan.Client.Features.Tasks;

/// <summary>Tells on the home page's entry which awards wait: those of earlier seasons in words and with a mark, else this season's by their number.</summary>
sealed class SeasonBadge(Badge badge, Control mark, TextBlock caption) : Component
{
    protected override void OnCreated() => PermitController.Inst.WhenChanged(this, Refresh);

    /// <summary>The home page stays while the user plays, and games earn awards.</summary>
    protected override void OnEnabled() => Refresh();

    async void Refresh()
    {
        if ((await TaskService.FetchSeasonTaskCurStatusInfoRequest(this).Quietly()).Reply is not { } status)
            return;
        var earlier = status.pre_seasons_award_desc ?? "";
        mark.IsVisible = earlier.Length > 0;
        badge.Count = earlier.Length > 0 ? 0 : status.cur_season_award_count ?? 0;
        caption.Text = StringHelper.Either(earlier, StrUtil.GetStr("赛季奖励"));
    }
}
