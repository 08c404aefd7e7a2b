using home_page_svr;
using Mochuan.Client.Features.Tasks;

namespace Mochuan.Client.Features.Live;

/// <summary>Fetches the announced games, and keeps track of which the user wants to be reminded of.</summary>
public sealed class LivePreviewController(LivePreviewView view) : Component
{
    FetchLivePreviewResponse previews = new();

    public async void SubscribeLiveRequest(string live_key)
    {
        if (await MainPageService.Inst.SubscribeLiveRequest(this, live_key) is not { Reply: { } reply })
            return;
        Show(live_key, reply.is_subscribed);
        if (reply.is_subscribed == false)
        {
            Tips.Show(StrUtil.GetStr("对局已经结束"));
            Fetch();
        }
    }

    public async void UnsubscribeLiveRequest(string live_key)
    {
        if (await MainPageService.Inst.UnsubscribeLiveRequest(this, live_key) is { Reply: { } reply })
            Show(live_key, reply.is_subscribed);
    }

    public async void Fetch()
    {
        if (await MainPageService.Inst.FetchLivePreviewRequest(this).In(view.Notice) is { } reply)
            Show(reply);
    }

    protected override void OnCreated() => Fetch();

    void Show(string live_key, bool? is_subscribed)
    {
        if (previews.preview_list.SelectMany(day => day.item).FirstOrDefault(item => item.live_key == live_key) is not { } preview)
            return;
        if (is_subscribed == true)
            JPushController.Inst.JPushPluginRegest();
        preview.is_subscribed = is_subscribed;
        Show(previews);
    }

    void Show(FetchLivePreviewResponse reply)
    {
        previews = reply;
        view.NewsListShow(reply);
    }
}
