namespace Mochuan.Client.Features.Tasks;

/// <summary>Keeps the count of the season's waiting awards on the home page's entry.</summary>
sealed class SeasonBadge(Badge badge) : Component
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
        if (await TaskService.Inst.FetchSeasonTaskCurStatusInfoRequest(this) is { result: 0 or null } status)
            badge.Count = Math.Max(status.cur_season_award_count ?? 0, string.IsNullOrEmpty(status.pre_seasons_award_desc) ? 0 : 1);
    }
}
