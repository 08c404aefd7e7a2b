using home_page_svr;
using Mochuan.Client.Features.Home;

namespace Mochuan.Client.Features.Live;

/// <summary>Fetches the announced games, and keeps track of which the user wants to be reminded of.</summary>
public sealed class LivePreviewController(LivePreviewView view) : Component
{
    FetchLivePreviewResponse previews = new();

    public void SubscribeLiveRequest(string live_key) => MainPageService.Inst.SubscribeLiveRequest(live_key, reply =>
        OnAnswer(ResultOf(reply, reply?.result), reply?.live_key, reply?.is_subscribed));

    public void UnsubscribeLiveRequest(string live_key) => MainPageService.Inst.UnsubscribeLiveRequest(live_key, reply =>
        OnAnswer(ResultOf(reply, reply?.result), reply?.live_key, reply?.is_subscribed));

    protected override void OnCreated() => MainPageService.Inst.FetchLivePreviewRequest(reply => Show(reply ?? new()));

    static int ResultOf(object? reply, int? result) => reply is null ? Channel.ErrorCode.OverTime : result ?? 0;

    void OnAnswer(int result, string? live_key, bool? is_subscribed)
    {
        if (result != 0)
            Tips.Show(StrUtil.GetStr("请求异常，错误码：") + result);
        else if (previews.preview_list.SelectMany(day => day.item).FirstOrDefault(item => item.live_key == live_key) is { } preview)
        {
            preview.is_subscribed = is_subscribed;
            Show(previews);
        }
    }

    void Show(FetchLivePreviewResponse reply)
    {
        previews = reply;
        if (this)
            view.NewsListShow(reply);
    }
}
