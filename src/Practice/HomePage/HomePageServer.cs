/*
 * Serves the home page: its banners, the prompt before the shop, and the previews of coming games
 * with their subscriptions. A preview carries a live key made of the game's id and its start time,
 * and the client sends that key back to subscribe or unsubscribe. Subscriptions are rows in the
 * database, so they outlast a session. TellSubscribers looks through them once a second and
 * removes those that have been announced or whose game is over.
 */
using home_page_svr;

namespace Mochuan.Practice.HomePage;

/// <summary>The home page's banners, its season-pass entry, and the announcements of games.</summary>
sealed class HomePageServer(PracticeContext practice)
{
    /// <summary>
    /// Separates the game's id from its start in Unix seconds within a live key. Preview joins the
    /// two with it and Subscribe splits them again.
    /// </summary>
    const char BeforeTime = '@';
    const string PaymentsNote = "prompts.payments";
    const int SecondsToRead = 3;

    static readonly TimeSpan Announced = TimeSpan.FromHours(3);

    public static void AddTo(PracticeContext practice)
    {
        // The key of uid and game lets Subscribe ignore a repeated request. The start is also kept
        // in a column of its own, so that TellSubscribers can select by time without taking the
        // key apart.
        practice.Database.Define("subscriptions", "CREATE TABLE subscriptions (uid INTEGER, game TEXT, begins INTEGER, PRIMARY KEY (uid, game))");
        var home = new HomePageServer(practice);
        var server = practice.Gateway.Server(Servers.SVR_TYPE_HomePageSvr);
        server.On<FetchBannerListRequest, FetchBannerListResponse>(ClientMsgID.MIT_FETCH_BANNER_LIST, home.Banners);
        server.On(ClientMsgID.MIT_HOME_PAGE_BUTTON, _ => new HomePageButtonResponse { result = 0 });
        server.On<HomePageConfirmPopupRequest, HomePageConfirmPopupResponse>(ClientMsgID.MIT_HOME_PAGE_CONFIRM_POPUP, home.Prompts);
        server.On(ClientMsgID.MIT_FIELD_SELECTION_PAGE_CFG,
            _ => new FieldSelectionPageCfgResponse { result = 0, bottom_show_type = (int)SelectionPageBottomType.SelectionPageBottomDaoShenZhengBa });
        server.On(ClientMsgID.MIT_FETCH_LIVE_PREVIEW, home.Previews);
        server.On<SubscribeLiveRequest, SubscribeLiveResponse>(ClientMsgID.MIT_SUBSCRIBE_LIVE, home.Subscribe);
        server.On<UnsubscribeLiveRequest, UnsubscribeLiveResponse>(ClientMsgID.MIT_UNSUBSCRIBE_LIVE, home.Unsubscribe);
        // This count is what Prompts looks at, so the shop's prompt stops once the client reports
        // a confirmation.
        server.Hear<HomePageReportPopupConfirmRequest>(
            ClientMsgID.MIT_HOME_PAGE_REPORT_POPUP_CONFIRM, (from, _) => practice.Counters.Add(from.Uid, PaymentsNote));
        practice.Every(1, home.TellSubscribers);
    }

    /// <summary>Before the shop sells anything, its visitor confirms that no payment is real. On an account's first day it waits.</summary>
    HomePageConfirmPopupResponse Prompts(Session from, HomePageConfirmPopupRequest request)
    {
        var account = practice.Accounts[from.Uid];
        var reply = new HomePageConfirmPopupResponse { result = 0 };
        // The total is asked for, not today's count, so one confirmation holds for later days too.
        // If any condition fails, the reply goes out with an empty list.
        if (request.type == (int)HomePageReportPopupSceneType.HomePageReportPopupSceneType_Shop && !account.IsInFirstDay(practice.Now)
            && practice.Counters.Total(from.Uid, PaymentsNote) == 0)
            reply.popup_list.Add(new()
            {
                popup_type = 1,
                picture_url = $"{practice.Web.Address}/pictures/payments.png?language={account.Language.Code}",
                button_stlye = 1,
                count_down = SecondsToRead,
                countdown_confirm_button_text = practice.Translate(from.Uid, "确定") + " {0}",
            });
        return reply;
    }

    FetchBannerListResponse Banners(Session from, FetchBannerListRequest request)
    {
        // The home page asks whenever it comes up, so also after a change of language.
        var account = practice.Accounts[from.Uid];
        // Set before the addresses are built, because Picture reads the language from the account.
        // Saving it lets later pushes and previews use it too.
        account.Language = new((int)request.language);
        practice.Accounts.Save(account);
        var welcome = new GeneralWeb { image_url = Picture("welcome"), web_url = practice.Web.Address + "/news/article?id=1" };
        BannerItem[] banners =
        [
            new() { banner_type = (int)BannerType.BannerTypeGeneralWeb, general_url = welcome },
            new() { banner_type = (int)BannerType.BannerTypeAiVs, item_ai_vs = new() { image_url = Picture("ai-pass") } },
            new() { banner_type = (int)BannerType.BannerTypeQiFeng, item_qi_feng = new() { image_url = Picture("style") } },
            new() { banner_type = (int)BannerType.BannerTypeExerChallenge, item_exer_challenge = new() { image_url = Picture("challenge") } },
            new() { banner_type = (int)BannerType.BannerTypeSeason, season_match = new() { image_url = Picture("season") } },
            new() { banner_type = (int)BannerType.BannerTypeAiCoachShop, banner_url = Picture("coach") },
        ];
        // Beside the hot games the slide show has room for few banners, so each visit begins with the next one.
        // Until his first game is over, a player keeps the one that says where to begin.
        var first = practice.Deeds.HasPlayed(from.Uid) ? practice.Counters.Total(from.Uid, "home.visits") % banners.Length : 0;
        // Raised after the total was read, so the first visit counts as 0. Visits before the first
        // finished game are counted as well, and the rotation goes on from there once it begins.
        practice.Counters.Add(from.Uid, "home.visits");
        var reply = new FetchBannerListResponse { result = 0 };
        // The whole list is sent, just turned round. With 6 banners and a total of 8 visits, first
        // is 2 and the order is 2, 3, 4, 5, 0, 1.
        reply.banner_item.AddRange([.. banners[first..], .. banners[..first]]);
        return reply;

        // The language goes into the address because the words are drawn into the picture itself.
        string Picture(string name) => $"{practice.Web.Address}/pictures/{name}.png?language={account.Language.Code}";
    }

    SubscribeLiveResponse? Subscribe(Session from, SubscribeLiveRequest request)
    {
        // A key must have exactly one separator and a whole number after it: "57@1200" gives a
        // start of 1200. Anything else is answered with null.
        if (request.live_key is not { } game || game.Split(BeforeTime) is not [_, var time] || !long.TryParse(time, out var begins))
            return null;
        // A game that has begun but is still being shown counts too; its row is then due at once
        // and TellSubscribers picks it up on its next run. For a game that is over nothing is
        // stored, and the reply says that the player is not subscribed.
        var isToCome = begins > practice.Now.ToUnixTimeSeconds() || GameBegunAt(begins) is not null;
        if (isToCome)
            practice.Database.Run($"INSERT OR IGNORE INTO subscriptions VALUES ({from.Uid}, {game}, {begins})");
        return new() { result = 0, uid = from.Uid, live_key = game, is_subscribed = isToCome };
    }

    /// <summary>Null once it is over.</summary>
    ReplayBroadcast? GameBegunAt(long begins) => practice.Broadcasts.House.FirstOrDefault(room => room.Key.create_time == begins && !room.IsOver);

    UnsubscribeLiveResponse Unsubscribe(Session from, UnsubscribeLiveRequest request)
    {
        // Deletes by the full key, and the reply is the same whether or not there was a row.
        practice.Database.Run($"DELETE FROM subscriptions WHERE uid = {from.Uid} AND game = {request.live_key}");
        return new() { result = 0, uid = from.Uid, live_key = request.live_key, is_subscribed = false };
    }

    /// <summary>Tells everybody whose game has begun, wherever in the client they are. Who comes online later, but before its end, hears of it then.</summary>
    void TellSubscribers()
    {
        // Rows of players who are offline stay in the table while the game runs, so they turn up
        // here again each second.
        var due = practice.Database.Query(
            $"SELECT * FROM subscriptions WHERE begins <= {practice.Now.ToUnixTimeSeconds()}", row => (Uid: row.Long("uid"), Begins: row.Long("begins")));
        foreach (var (uid, begins) in due)
        {
            var game = GameBegunAt(begins);
            // Game running and player offline is the one case that waits. Otherwise the row goes:
            // the player can be told now, or the game is over and there is nothing left to tell.
            if (game is not null && practice.Gateway.Find(uid) is null)
                continue;
            // Removed before the invitation is sent, so that the next run does not invite the
            // player again.
            practice.Database.Run($"DELETE FROM subscriptions WHERE uid = {uid} AND begins = {begins}");
            if (game is not null)
                PushServer.InviteToRoom(practice, uid, "你订阅的陪练示范局开始了", game.Key);
        }
    }

    FetchLivePreviewResponse Previews(Session from)
    {
        var answer = new FetchLivePreviewResponse { result = 0 };
        // Days are cut by the server's local time, the same that Preview uses for the hour, so
        // date and time of an item agree.
        foreach (var day in practice.Exhibitions.After(practice.Now, Announced).GroupBy(next => next.Begins.ToLocalTime().Date))
        {
            var date = new LivePreviewDateItem { date = $"{day.Key:yyyy-MM-dd}" };
            date.item.AddRange(day.Select(next => Preview(next.Begins, next.Game, from.Uid)));
            answer.preview_list.Add(date);
        }
        return answer;
    }

    LivePreviewItem Preview(DateTimeOffset begins, PlayedGame game, long uid)
    {
        // Must come out the same each time for the same game and start, because the lookup below
        // and Unsubscribe compare the whole text with what Subscribe stored.
        var key = $"{game.Id}{BeforeTime}{begins.ToUnixTimeSeconds()}";
        var language = practice.Accounts[uid].Language;
        return new LivePreviewItem
        {
            time = $"{begins.ToLocalTime():HH:mm}",
            title = game.Title,
            player = $"{language.NameOf(practice.Accounts.ByUid(game.White))} VS {language.NameOf(practice.Accounts.ByUid(game.Black))}",
            live_key = key,
            is_subscribed = practice.Database.Number($"SELECT begins FROM subscriptions WHERE uid = {uid} AND game = {key}") > 0,
        };
    }
}
