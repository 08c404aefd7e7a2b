using home_page_svr;

namespace Mochuan.Online.Net;

/// <summary>Asks the home-page server. Pages are complete without its answers, so the user is not told when one does not come.</summary>
public sealed class MainPageService : SessionSingleton<MainPageService>
{
    /// <summary>An advert that the server pushes into a live room.</summary>
    public event Action<BroadcastNotify>? OnAdvertisement;

    /// <summary>Handles the server's pushes.</summary>
    public void Process(int result, int msgID, byte[]? bytes)
    {
        if ((result, (ClientMsgID)msgID) is (0, ClientMsgID.MIT_BROADCAST_MESSAGE_NOTIFY)
            && NetMessage.DecodeProto<BroadcastNotify>(bytes) is { broadcast_type: (int)BroadcastType.BROADCAST_TYPE_AD } advert)
            OnAdvertisement?.Invoke(advert);
    }

    public Awaited<Answer<FetchBannerListResponse>> FetchBannerListRequest(Component owner) =>
        Ask<FetchBannerListRequest, FetchBannerListResponse>(owner, ClientMsgID.MIT_FETCH_BANNER_LIST, new()
        {
            client_version = UtilityTools.CurVersion,
            area_code = LanguageLoader.GetRegion(),
            language = (EnumLanguage)LanguageLoader.GetSeverDefineLanguageCode(),
            channel = $"{UtilityTools.CurChannelId}",
        }).Quietly();

    /// <summary>Asks whether the season pass is offered.</summary>
    public Awaited<Answer<HomePageButtonResponse>> HomePageButtonRequest(Component owner) =>
        Ask<HomePageButtonRequest, HomePageButtonResponse>(owner, ClientMsgID.MIT_HOME_PAGE_BUTTON, new()).Quietly();

    /// <summary>Asks which strip stands at the foot of the play modes.</summary>
    public Awaited<Answer<FieldSelectionPageCfgResponse>> FieldSelectionPageCfgRequest(Component owner) =>
        Ask<FieldSelectionPageCfgRequest, FieldSelectionPageCfgResponse>(owner, ClientMsgID.MIT_FIELD_SELECTION_PAGE_CFG, new()).Quietly();

    public Question<FetchLivePreviewResponse> FetchLivePreviewRequest(Component owner) =>
        Ask<FetchLivePreviewRequest, FetchLivePreviewResponse>(owner, ClientMsgID.MIT_FETCH_LIVE_PREVIEW, new());

    public Question<SubscribeLiveResponse> SubscribeLiveRequest(Component owner, string live_key) =>
        Ask<SubscribeLiveRequest, SubscribeLiveResponse>(owner, ClientMsgID.MIT_SUBSCRIBE_LIVE, new() { live_key = live_key });

    public Question<UnsubscribeLiveResponse> UnsubscribeLiveRequest(Component owner, string live_key) =>
        Ask<UnsubscribeLiveRequest, UnsubscribeLiveResponse>(owner, ClientMsgID.MIT_UNSUBSCRIBE_LIVE, new() { live_key = live_key });

    /// <summary>Which notices the user has to confirm before anything else on this page.</summary>
    public Awaited<Answer<HomePageConfirmPopupResponse>> HomePageConfirmPopupRequest(Component owner, HomePageReportPopupSceneType scene) =>
        Ask<HomePageConfirmPopupRequest, HomePageConfirmPopupResponse>(
            owner, ClientMsgID.MIT_HOME_PAGE_CONFIRM_POPUP, new() { uid = UserInfoData.Inst.Self.uid, type = (int)scene }).Quietly();

    public void HomePageReportPopupConfirmRequest(HomePageReportPopupSceneType scene, int popupType) => ChannelMgr.Inst.SendQGWChannelMsg(
        (int)ClientMsgID.MIT_HOME_PAGE_REPORT_POPUP_CONFIRM,
        new HomePageReportPopupConfirmRequest { uid = UserInfoData.Inst.Self.uid, popup_type = popupType, scene_type = (int)scene, confirm = true },
        ServerType.SVR_TYPE_HomePageSvr,
        outOfTime: ChannelMgr.Unanswered);

    static Question<TReply> Ask<T, TReply>(Component owner, ClientMsgID msgID, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)msgID, request, ServerType.SVR_TYPE_HomePageSvr);
}
