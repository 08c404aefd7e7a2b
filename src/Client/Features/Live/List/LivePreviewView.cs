using home_page_svr;
using Mochuan.Client.Features.Tasks;

namespace Mochuan.Client.Features.Live;

/// <summary>The games that are announced, by date, with a reminder for each who wants one.</summary>
public sealed class LivePreviewView : FGUIWindowBaseView
{
    LivePreviewController controller = null!;

    public ListNotice Notice { get; private set; } = null!;

    protected override string TemplateAddress => "ui://MainPage/Preview";

    protected override void Bind(Template root)
    {
        Notice = root.Child<ListNotice>("notice");
        Notice.Retry += () => controller.Fetch();
        root.OnClick("close", Close);
        root.OnClick("openPreview", () => WithNotifications(() => { }));
        root.OnClick("colsePreview", () => SetIsNotice(isBarShown: false));
        SetIsNotice(isBarShown: !UtilityTools.IsGooglePlayChannel && !NativeUtilsWrapper.CheckNotificationPremission());
        Layer.TappedOutside += Close;
        controller = Object.Add(new LivePreviewController(this));
    }

    public void NewsListShow(FetchLivePreviewResponse shown)
    {
        Notice.ShowCount(shown.preview_list.Count);
        var rows = shown.preview_list.SelectMany(day => day.item.Index().Select(entry => (entry.Index == 0 ? day.date ?? "" : "", entry.Item)));
        Root.Child<ItemsControl>("PreviewItem").ShowRows(rows, "ui://MainPage/PreviewRow", RefreshSubList);
    }

    /// <summary>The bar invites the user to switch notifications on.</summary>
    public void SetIsNotice(bool isBarShown) => Root.Pages("IsNotice").Page = isBarShown ? 0 : 1;

    void RefreshSubList(Template row, (string Date, LivePreviewItem Preview) entry)
    {
        var (date, preview) = entry;
        var title = StrUtil.GetStr(preview.title ?? "");
        var (heading, below) = string.IsNullOrEmpty(preview.player) ? (title, "") : (preview.player, title);
        row.Pages("isFirst").Page = date.Length > 0 ? 1 : 0;
        row.Say("date", StrUtil.GetStr(date));
        row.Say("time1", preview.time);
        row.Child<Icon>("fire").IsVisible = preview.is_hot_live == true;
        row.Say("name", heading);
        row.Say("title1", $"{below}  {preview.commentary}".Trim());
        row.Pages("IsSubscribe").Page = preview.is_subscribed == true ? 1 : 0;
        row.OnClick("PreviewSubscribe", () => WithNotifications(() => controller.SubscribeLiveRequest(preview.live_key)));
        row.OnClick("PreviewSubscribeCancel", () => AskToCancel(preview.live_key));
    }

    /// <summary>A reminder is a notification, so those must be allowed first.</summary>
    void WithNotifications(Action goOn) => JPushPlugin.OpenNotificationPermission(this, StrUtil.GetStr("是否接收直播订阅推送？"), () =>
    {
        SetIsNotice(isBarShown: false);
        JPushController.Inst.JPushPluginRegest();
        JPushController.Inst.ClientPushEnableReport();
        goOn();
    });

    void AskToCancel(string live_key) =>
        NewAlert.Confirm(StrUtil.GetStr("确定要取消订阅该场赛事？"), () => controller.UnsubscribeLiveRequest(live_key)).DefaultToCancel();
}
