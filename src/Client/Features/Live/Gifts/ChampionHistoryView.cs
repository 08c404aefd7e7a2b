namespace Mochuan.Client.Features.Live;

/// <summary>The gifts that the user has given.</summary>
public sealed class ChampionHistoryView : SheetView
{
    const int PerPage = 200;

    readonly ChampionModel model = ChampionModel.Inst;

    protected override string TemplateAddress => "ui://Grandstand/ChampionHistory";

    public static void Show() => AppUIManager.Inst.OpenFGUIByWindow(new ChampionHistoryView());

    protected override void BindSheet(Template root)
    {
        model.Watch(this, Refill);
        ChampionSvrCommand.GET_PRESENT_HISTORY(page: 1, PerPage);
    }

    void Refill() => Root.Child<PagedList>("List").ShowRows(model.PresentHistorys.ToList(), "ui://Grandstand/ChampionHistoryRow", (row, entry) =>
    {
        var time = UtilityTools.ConvertUTCToBeiJingTimeZoneDatetime(entry.timestamp ?? 0);
        row.Say("_timeText", time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture));
        row.Say("_giftDesc", entry.event_desc ?? "");
        row.Say("_rewardDesc", entry.item_desc ?? "");
    });
}
