using Avalonia.Controls;

namespace Mochuan.Client.Features.Tasks;

/// <summary>Keeps the count of the season's waiting awards on the home page's entry. Those of earlier seasons are named below it.</summary>
sealed class SeasonBadge(Badge badge, TextBlock caption) : Component
{
    protected override void OnCreated()
    {
        var permit = PermitController.Inst;
        permit.Changed += Refresh;
        WhenDestroyed(() => permit.Changed -= Refresh);
    }

    /// <summary>The home page stays while the user plays, and games earn awards.</summary>
    protected override void OnEnabled() => Refresh();

    async void Refresh()
    {
        if (await TaskService.Inst.FetchSeasonTaskCurStatusInfoRequest(this) is not { result: 0 or null } status)
            return;
        var earlier = status.pre_seasons_award_desc ?? "";
        badge.Count = Math.Max(status.cur_season_award_count ?? 0, earlier.Length > 0 ? 1 : 0);
        caption.Text = StringHelper.Either(earlier, StrUtil.GetStr("赛季奖励"));
    }
}
