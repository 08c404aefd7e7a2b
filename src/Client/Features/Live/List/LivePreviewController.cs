using home_page_svr;
using Mochuan.Client.Features.Tasks;

namespace Mochuan.Client.Features.Live;

/// <summary>Fetches the announced games, and keeps track of which the user wants to be reminded of.</summary>
public sealed class LivePreviewController(LivePreviewView view) : Component
{
    FetchLivePreviewResponse previews = new();

    public async void SubscribeLiveRequest(string live_key)
    {
        var reply = await MainPageService.Inst.SubscribeLiveRequest(this, live_key);
        OnAnswer(ResultOf(reply, reply?.result), live_key, reply?.is_subscribed);
        if (reply is { result: 0 or null, is_subscribed: false })
        {
            Tips.Show(StrUtil.GetStr("对局已经结束"));
            Fetch();
        }
    }

    public async void UnsubscribeLiveRequest(string live_key)
    {
        var reply = await MainPageService.Inst.UnsubscribeLiveRequest(this, live_key);
        OnAnswer(ResultOf(reply, reply?.result), live_key, reply?.is_subscribed);
    }

    public async void Fetch()
    {
        view.ShowLoading();
        if (await MainPageService.Inst.FetchLivePreviewRequest(this) is { } reply)
            Show(reply);
        else
            view.ShowNoAnswer();
    }

    protected override void OnCreated() => Fetch();

    static int ResultOf(object? reply, int? result) => reply is null ? Channel.ErrorCode.OverTime : result ?? 0;

    void OnAnswer(int result, string live_key, bool? is_subscribed)
    {
        if (result != 0)
            Tips.Show(StrUtil.GetStr("请求异常，错误码：{0}", result));
        else if (previews.preview_list.SelectMany(day => day.item).FirstOrDefault(item => item.live_key == live_key) is { } preview)
        {
            if (is_subscribed == true)
                JPushController.Inst.JPushPluginRegest();
            preview.is_subscribed = is_subscribed;
            Show(previews);
        }
    }

    void Show(FetchLivePreviewResponse reply)
    {
        previews = reply;
        view.NewsListShow(reply);
    }
}
