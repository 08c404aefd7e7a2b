/*
 * Speaks with the home-page server over ChannelMgr. Requests made through SendMsgToSvr hand the
 * reply to a callback, while the confirm pop-up exchange is awaited and decoded here. Process goes
 * the other way: it takes pushed messages and raises OnAdvertisement for adverts. Nothing is
 * cached, so each request method sends a new message.
 */
using home_page_svr;
using ProtoBuf;

namespace Mochuan.Client.Features.Home;

/// <summary>Asks the home-page server. Callbacks get null when no answer came in time.</summary>
public sealed class MainPageService : SessionSingleton<MainPageService>
{
    /// <summary>An advert that the server pushes into a live room.</summary>
    public event Action<BroadcastNotify>? OnAdvertisement;

    /// <summary>Takes what the server sends unasked.</summary>
    public void Process(int result, int msgID, byte[]? bytes)
    {
        // The result and message id are tested first, so the bytes are decoded only for a
        // successful broadcast notice. A null decode or another broadcast type fails the pattern,
        // and the message is dropped without an event.
        if ((result, (ClientMsgID)msgID) is (0, ClientMsgID.MIT_BROADCAST_MESSAGE_NOTIFY)
            && NetMessage.DecodeProto<BroadcastNotify>(bytes) is { broadcast_type: (int)BroadcastType.BROADCAST_TYPE_AD } advert)
            OnAdvertisement?.Invoke(advert);
    }

    /// <summary>
    /// The language code is cast by number, so EnumLanguage has to agree with the numbers that
    /// LanguageLoader gives out.
    /// </summary>
    public void FetchBannerListRequest(Action<FetchBannerListResponse?> callback) =>
        SendMsgToSvr(ClientMsgID.MIT_FETCH_BANNER_LIST, new FetchBannerListRequest
        {
            client_version = UtilityTools.CurVersion,
            area_code = LanguageLoader.GetRegion(),
            language = (EnumLanguage)LanguageLoader.GetSeverDefineLanguageCode(),
            channel = $"{UtilityTools.CurChannelId}",
        }, callback);

    /// <summary>Asks whether the season pass is offered.</summary>
    public void HomePageButtonRequest(Action<HomePageButtonResponse?> callback) =>
        SendMsgToSvr(ClientMsgID.MIT_HOME_PAGE_BUTTON, new HomePageButtonRequest(), callback);

    /// <summary>Asks which strip stands at the foot of the play modes.</summary>
    public void FieldSelectionPageCfgRequest(Action<FieldSelectionPageCfgResponse?> callback) =>
        SendMsgToSvr(ClientMsgID.MIT_FIELD_SELECTION_PAGE_CFG, new FieldSelectionPageCfgRequest(), callback);

    public void FetchLivePreviewRequest(Action<FetchLivePreviewResponse?> callback) =>
        SendMsgToSvr(ClientMsgID.MIT_FETCH_LIVE_PREVIEW, new FetchLivePreviewRequest(), callback);

    public void SubscribeLiveRequest(string live_key, Action<SubscribeLiveResponse?> callback) =>
        SendMsgToSvr(ClientMsgID.MIT_SUBSCRIBE_LIVE, new SubscribeLiveRequest { live_key = live_key }, callback);

    public void UnsubscribeLiveRequest(string live_key, Action<UnsubscribeLiveResponse?> callback) =>
        SendMsgToSvr(ClientMsgID.MIT_UNSUBSCRIBE_LIVE, new UnsubscribeLiveRequest { live_key = live_key }, callback);

    /// <summary>Which notices the user has to confirm before anything else on this page; null without an answer.</summary>
    public async Task<HomePageConfirmPopupResponse?> HomePageConfirmPopupRequest(HomePageReportPopupSceneType scene)
    {
        var reply = await ChannelMgr.Inst.AsySendQGWChannelMsg(
            (int)ClientMsgID.MIT_HOME_PAGE_CONFIRM_POPUP,
            new HomePageConfirmPopupRequest { uid = UserInfoData.Inst.Self.uid, type = (int)scene },
            ServerType.SVR_TYPE_HomePageSvr);
        // A nonzero error gives null without decoding. SystemPromptController takes null like an
        // empty list and lets the home page's own pop-ups follow, so a failed request does not
        // hold them back.
        return reply.Error == 0 ? NetMessage.DecodeProto<HomePageConfirmPopupResponse>(reply.Message) : null;
    }

    /// <summary>
    /// Sent without a callback, so the caller does not learn the outcome. The scene and popupType
    /// tell which notice was confirmed and where.
    /// </summary>
    public void HomePageReportPopupConfirmRequest(HomePageReportPopupSceneType scene, int popupType) => ChannelMgr.Inst.SendQGWChannelMsg(
        (int)ClientMsgID.MIT_HOME_PAGE_REPORT_POPUP_CONFIRM,
        new HomePageReportPopupConfirmRequest { uid = UserInfoData.Inst.Self.uid, popup_type = popupType, scene_type = (int)scene, confirm = true },
        ServerType.SVR_TYPE_HomePageSvr);

    /// <summary>
    /// TReply is inferred from the callback's parameter. The compiler does not check it against
    /// msgID, so a new request has to pair the two correctly.
    /// </summary>
    static void SendMsgToSvr<T, TReply>(ClientMsgID msgID, T request, Action<TReply?> callback)
        where T : class, IExtensible where TReply : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsgCallback<T, TReply>((int)msgID, request, ServerType.SVR_TYPE_HomePageSvr, (_, reply) => callback(reply));
}
