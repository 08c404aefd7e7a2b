using home_page_svr;

namespace Mochuan.Practice.HomePage;

/// <summary>The home page's banners, its season-pass entry, and the announcements of games.</summary>
public sealed class HomePageServer(Func<string> site, AccountStore accounts, HouseShow show, GatewayServer gateway) : IFeatureServer
{
    const char BeforeTime = '@';

    static readonly TimeSpan Announced = TimeSpan.FromHours(3);

    /// <summary>Who wants to be told of which game.</summary>
    readonly HashSet<(long Uid, string Game)> subscriptions = [];

    public int ServerType => Servers.SVR_TYPE_HomePageSvr;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        switch ((ClientMsgID)messageId)
        {
            case ClientMsgID.MIT_FETCH_BANNER_LIST:
                var language = NetMessage.DecodeProto<FetchBannerListRequest>(body.Span)?.language ?? default;
                // The home page asks whenever it comes up, so also after a change of language.
                accounts.ByUid(from.Uid)!.Reader = new((int)language);
                var banner = new BannerItem
                {
                    banner_type = (int)BannerType.BannerTypeGeneralWeb,
                    general_url = new GeneralWeb
                    {
                        image_url = $"{site()}/pictures/welcome.png?language={language:D}",
                        web_url = site() + "/news/article?id=1",
                    },
                };
                from.Send(ServerType, messageId, new FetchBannerListResponse { result = 0, banner_item = { banner } });
                break;
            case ClientMsgID.MIT_HOME_PAGE_BUTTON:
                from.Send(ServerType, messageId, new HomePageButtonResponse { result = 0 });
                break;
            case ClientMsgID.MIT_HOME_PAGE_CONFIRM_POPUP:
                from.Send(ServerType, messageId, new HomePageConfirmPopupResponse { result = 0 });
                break;
            case ClientMsgID.MIT_FETCH_LIVE_PREVIEW:
                var answer = new FetchLivePreviewResponse { result = 0 };
                answer.preview_list.AddRange(Previews(from.Uid));
                from.Send(ServerType, messageId, answer);
                break;
            case ClientMsgID.MIT_SUBSCRIBE_LIVE when Key(NetMessage.DecodeProto<SubscribeLiveRequest>(body.Span)?.live_key) is { } game:
                subscriptions.Add((from.Uid, game));
                from.Send(ServerType, messageId, new SubscribeLiveResponse { result = 0, uid = from.Uid, live_key = game, is_subscribed = true });
                break;
            case ClientMsgID.MIT_UNSUBSCRIBE_LIVE when Key(NetMessage.DecodeProto<UnsubscribeLiveRequest>(body.Span)?.live_key) is { } game:
                subscriptions.Remove((from.Uid, game));
                from.Send(ServerType, messageId, new UnsubscribeLiveResponse { result = 0, uid = from.Uid, live_key = game, is_subscribed = false });
                break;
        }
    }

    /// <summary>Null for what cannot be the key of an announced game.</summary>
    static string? Key(string? text) => text?.Split(BeforeTime) is [_, var time] && long.TryParse(time, out _) ? text : null;

    /// <summary>Tells everybody whose game begins, wherever in the client they are.</summary>
    public void TellSubscribers()
    {
        var now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        foreach (var subscription in subscriptions.Where(one => long.Parse(one.Game.Split(BeforeTime)[1]) <= now).ToList())
        {
            subscriptions.Remove(subscription);
            gateway.Find(subscription.Uid)?.Toast("你订阅的陪练示范局开始了");
        }
    }

    IEnumerable<LivePreviewDateItem> Previews(long uid)
    {
        foreach (var day in show.After(DateTime.UtcNow, Announced).GroupBy(next => next.Begins.ToLocalTime().Date))
        {
            var date = new LivePreviewDateItem { date = $"{day.Key:yyyy-MM-dd}" };
            date.item.AddRange(day.Select(next => Preview(next.Begins, next.Game, uid)));
            yield return date;
        }
    }

    LivePreviewItem Preview(DateTime begins, PlayedGame game, long uid)
    {
        var key = $"{game.Id}{BeforeTime}{new DateTimeOffset(begins).ToUnixTimeSeconds()}";
        var reader = accounts.ByUid(uid)!.Reader;
        return new LivePreviewItem
        {
            time = $"{begins.ToLocalTime():HH:mm}",
            title = game.Title,
            player = $"{reader.NameOf(accounts.ByUid(game.White))} VS {reader.NameOf(accounts.ByUid(game.Black))}",
            live_key = key,
            is_subscribed = subscriptions.Contains((uid, key)),
        };
    }
}
