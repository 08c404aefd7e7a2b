/*
 * Checks what a player meets around the games: banners and popups, web pages, the leaderboard,
 * room chat and how long the service stays up. Every test starts its own service, logs players in
 * and asks over their connections, while web pages are fetched through service.Http and awaited
 * with service.Wait. Some tests write to the service's context directly, for instance to make
 * somebody count as having played. Time moves through service.Pass, which the chat and shutdown
 * tests use to step to either side of a limit.
 */
using Mochuan.Practice.Tasks;
using Mochuan.Practice.Web;
using proto.broadcast_svr_mgr;
using proto.chat;
using proto.popup;
using user_info_panel_svr;
using static home_page_svr.ClientMsgID;
using static proto.broadcast_svr_mgr.BroadCastSvrMgrMessageID;
using static proto.chat.BroadCastSvrMgrMessageID;
using static proto.error.ErrorCode;
using static proto.popup.E_QIVWQ_POPUP_MSGID;
using static user_info_panel_svr.CLINET_MSG_ID;

namespace Mochuan.Tests.Practice;

public sealed class HomePageTests : IDisposable
{
    readonly PracticeService service = new();

    public void Dispose() => service.Dispose();

    [Fact]
    public void A_new_service_has_games_players_news_and_a_banner_to_show()
    {
        var player = service.LogIn("甲");
        // Until he has played, the banner that says where to begin leads the slides, on his second visit too.
        Banners();
        var banners = Banners();
        Assert.Equal(0, player.Ask<FetchQivwqPopupConfigRequest, FetchQivwqPopupConfigResponse>(MTID_FETCH_QIVWQ_POPUP_CONFIG, new()).result);
        // The order of the banners matters: each position is read through the field that its kind
        // fills.
        string[] pages =
        [
            banners[0].general_url.image_url, banners[0].general_url.web_url, banners[1].item_ai_vs.image_url, banners[2].item_qi_feng.image_url,
            $"{service.Server.Address.Web}/news/getnews/?page=0&type=0&startindex=1&count=50",
        ];
        // Fetching throws on an error status, so a missing page fails here as surely as an empty
        // one.
        foreach (var page in pages)
            Assert.NotEmpty(service.Wait(service.Http.GetByteArrayAsync(page, TestContext.Current.CancellationToken)));

        Assert.Empty(Games().pop_room_result.sort_rooms);
        // Records a game without playing one. That alone takes the featured list from no room to
        // one.
        service.Context.Deeds.Add(player.Uid, Deed.Game);
        var games = Games();
        Assert.Equal((0, 1), (games.result, games.pop_room_result.sort_rooms.Count));
        Assert.All(games.pop_room_result.sort_rooms.Concat(games.fetch_room_result.sort_rooms), room =>
        {
            // 19 × 19 = 361, one character for each point.
            Assert.Equal(361, room.room_info.board.Length);
            Assert.All(room.room_info.game_users, user => Assert.StartsWith("陪练", user.nick));
        });
        // The featured room must not appear a second time in the ordinary list.
        Assert.Empty(games.pop_room_result.sort_rooms.Select(room => room.room_info.room_key.room_id)
            .Intersect(games.fetch_room_result.sort_rooms.Select(room => room.room_info.room_key.room_id)));

        GetHomeRoomListResponse Games() =>
            player.Ask<GetHomeRoomListRequest, GetHomeRoomListResponse>(GET_HOME_ROOM_LIST, new() { start_index = 0, count = 50 });

        List<home_page_svr.BannerItem> Banners() =>
            player.Ask<home_page_svr.FetchBannerListRequest, home_page_svr.FetchBannerListResponse>(MIT_FETCH_BANNER_LIST, new()).banner_item;
    }

    [Fact]
    public void Who_reads_English_meets_no_Chinese_in_pages_and_announcements()
    {
        var player = service.LogIn("甲");
        // The answer is thrown away: the request is made for its language, which the service
        // remembers for the player. The preview request below names none and must still come back
        // in English.
        player.Ask<home_page_svr.FetchBannerListRequest, home_page_svr.FetchBannerListResponse>(
            MIT_FETCH_BANNER_LIST, new() { language = home_page_svr.EnumLanguage.LANGUAGE_ENGLISH });
        var announced = player.Ask<home_page_svr.FetchLivePreviewRequest, home_page_svr.FetchLivePreviewResponse>(
            home_page_svr.ClientMsgID.MIT_FETCH_LIVE_PREVIEW, new());
        // Both kinds of address end in "?" or "&", so that language=4 can be appended to either.
        // News ids start at 1, hence index + 1. The query is lazy: the pages are fetched when
        // Assert.All walks through it.
        var pages = Article.Agreements.Keys.Select(name => $"/complex/{name}.html?").Concat(Article.News.Select((_, index) => $"/news/article?id={index + 1}&"))
            .Select(page => service.Wait(service.Http.GetStringAsync($"{service.Server.Address.Web}{page}language=4", TestContext.Current.CancellationToken)));
        Assert.All(pages.Append(announced.preview_list[0].item[0].player), text => Assert.DoesNotMatch(@"\p{IsCJKUnifiedIdeographs}", text));
    }

    [Fact]
    public void The_leaderboard_leaves_out_who_does_not_want_to_be_seen()
    {
        var player = service.LogIn("甲");
        Assert.True(IsListed());
        Assert.True(Set(new() { hide_ranking = true }));
        Assert.False(IsListed());
        // Another setting leaves this one as it is.
        Assert.True(Set(new() { hide_enterroom_notice = false }));
        Assert.False(Set(new() { hide_ranking = false }));
        Assert.True(IsListed());

        // Returns the setting as the service reports it after the change, so a request that does
        // not mention hide_ranking reads the stored value.
        bool? Set(SetPrivacyConfigRequest change) => player.Ask<SetPrivacyConfigRequest, SetPrivacyConfigResponse>(
            MTID_SET_PRIVACY_CONFIG, change).hide_ranking;

        // Searches the raw text. The comma at the end keeps uid 12 from being found in 123.
        bool IsListed() => service.Wait(service.Http.GetStringAsync(service.Server.Address.Web + "/rank/monthsortapp")).Contains($"\"uid\":{player.Uid},");
    }

    [Fact]
    public void A_line_of_chat_reaches_everybody_in_the_room_under_its_senders_own_name()
    {
        var key = new RoomKey { server_type = 31000, server_id = 1, room_id = 1, create_time = 1 };
        PracticePlayer[] players = [service.LogIn("甲甲"), service.LogIn("乙乙")];
        // Never enters the room, and is therefore told at the end that there is none.
        var stranger = service.LogIn("丙丙");
        foreach (var player in players)
            Assert.Equal(0, player.Ask<EnterRoomRequest, EnterRoomResponse>(ENTER_ROOM, new() { room_key = key }).result);

        Assert.Equal(0, Say(players[0], "你好"));
        foreach (var player in players)
        {
            // The sender hears his own line too, so the loop covers both players.
            var line = player.Hear<MessageNotify>(MESSAGE_NOTIFY).chat_info;
            Assert.Equal((players[0].Uid, "甲甲", "", "你好"), (line.sender_uid, line.local_name, line.avatar_url, line.content));
        }
        // A new text sent at once is refused for its pace. After two seconds pace is no longer the
        // objection, but the first text is still refused as a repeat; the rejected line in between
        // does not change that.
        Assert.Equal((int)NEC_EXCEED_CHAT_FREQUENCY, Say(players[0], "快了"));
        service.Pass(2);
        Assert.Equal((int)NEC_CAN_NOT_CHAT_REPEAT, Say(players[0], "你好"));
        Assert.Equal((int)NEC_CHAT_ROOM_NOT_FOUND, Say(stranger, "你好"));

        // Every request carries a false uid, name and picture. The notice has to show the
        // account's own instead, with an empty picture address.
        int? Say(PracticePlayer player, string text) => player.Ask<SendMessageRequest, SendMessageResponse>(
            SEND_MESSAGE,
            new() { room_key = key, chat_info = new() { sender_uid = 1, local_name = "冒名", avatar_url = "https://site.example", content = text } }).result;
    }

    [Fact]
    public void The_service_stays_while_somebody_is_there_and_ten_seconds_longer()
    {
        var player = service.LogIn("甲");
        service.Pass(90);
        Assert.False(service.Server.IsDeserted);
        player.CutLine();
        // The cut is noticed only after a while, and the wait must start from an empty gateway;
        // otherwise the eight seconds below would prove nothing.
        service.Until(() => service.Server.Gateway.People == 0);
        // 8 seconds lie below the limit of ten and 8 + 4 = 12 above it, which leaves some room for
        // the time that waiting itself takes.
        service.Pass(8);
        Assert.False(service.Server.IsDeserted);
        service.Pass(4);
        Assert.True(service.Server.IsDeserted);
    }
}
