using home_page_svr;

namespace Mochuan.Client.Features.Live;

/// <summary>An advert that the service pushes into a live room. It lies over the chat, and its time begins when it is first seen.</summary>
sealed class LiveCommentaryAd(Template popup) : Component
{
    const int AndroidLive = 9, UsualSeconds = 10;

    /// <summary>The advert that is shown, or whose picture is on its way.</summary>
    BroadcastNotify? notice;

    /// <summary>0 for an advert that stays.</summary>
    int displaySeconds;
    double? closeAt;

    static string TodayKey => $"LiveCommentaryAd.HiddenDate.{UserInfoData.Inst.Self.uid}";

    static string Today => World.Current.Today.ToString("yyyyMMdd", CultureInfo.InvariantCulture);

    protected override void OnCreated()
    {
        var service = MainPageService.Inst;
        service.OnAdvertisement += OnAdvertisement;
        WhenDestroyed(() => service.OnAdvertisement -= OnAdvertisement);
        popup.OnClick("closeButton", ClosePopup);
        popup.OnClick("dontShowToday", RememberTheBox);
    }

    protected override void OnUpdate()
    {
        if (notice is not null && (!IsCurrentRoom(notice) || World.Time >= closeAt))
            ClosePopup();
        if (displaySeconds == 0 || !popup.IsEffectivelyVisible)
            return;
        closeAt ??= World.Time + displaySeconds;
        popup.Say("countdownText", $"{Math.Ceiling(closeAt.Value - World.Time)}{StrUtil.GetStr("秒后自动关闭")}");
    }

    /// <summary>An advert without a room is for every room.</summary>
    static bool IsCurrentRoom(BroadcastNotify advert) =>
        advert.room_key?.TransferRoomKey() is var room && (room.IsEmpty() || BroadcastCommand.Inst.IsSameRoomKey(room));

    async void OnAdvertisement(BroadcastNotify advert)
    {
        if (!IsRunning || !IsCurrentRoom(advert) || World.Preferences.GetText(TodayKey) == Today)
            return;
        var json = JsonFields.ReadJson(advert.broadcast_data ?? "");
        var (picture, link) = (json.GetJsonString("app_thumb"), json.GetJsonString("app_url"));
        var seconds = json.GetJsonString("app_close_seconds").Length > 0 ? json.GetJsonInt("app_close_seconds") : UsualSeconds;
        if (!UtilityTools.IsWebAddress(picture) || seconds < 0)
        {
            Log.Info("[LiveCommentaryAd] Rejected: invalid image URL or duration");
            return;
        }
        ClosePopup();
        notice = advert;
        if (await NetworkTextureManager.Inst.LoadTexture(picture).For(this) is not null && notice == advert)
            Show(picture, link, seconds);
    }

    void Show(string picture, string link, int seconds)
    {
        displaySeconds = seconds;
        popup.Child<Picture>("banner").Address = picture;
        popup.Child<CheckBox>("dontShowToday").IsChecked = false;
        popup.Say("countdownText", "");
        popup.OnClick("banner", () =>
        {
            if (UtilityTools.IsWebAddress(link))
                CollectorIdentityWindow.OpenShopUrl(link, AndroidLive);
        });
        popup.IsVisible = true;
    }

    void RememberTheBox()
    {
        if (popup.Child<CheckBox>("dontShowToday").IsChecked == true)
            World.Preferences.SetText(TodayKey, Today);
        else
            World.Preferences.Delete(TodayKey);
    }

    void ClosePopup()
    {
        (notice, closeAt, displaySeconds) = (null, null, 0);
        popup.IsVisible = false;
    }
}
