using proto.shop;
using static proto.shop.QSHOP_MSG_ID;

namespace Mochuan.Client.Features.Shop;

/// <summary>The requests to the shop server.</summary>
public static partial class ShopCommand
{
    static string Area => LanguageLoader.GetRegion();

    static EnumGoodsLanguage Language => (EnumGoodsLanguage)LanguageLoader.GetSeverDefineLanguageCode();

    static string Channel => UtilityTools.CurChannelId.ToString(CultureInfo.InvariantCulture);

    static int CanSubscribe => UtilityTools.IsGooglePlayChannel ? 0 : 1;

    public static string GetAppId(EnPayChannelType? channel) =>
        channel == EnPayChannelType.EPCT_PL ? ServiceSettings.Inst.Key("parloApp") : "";

    public static string GetPayMCHID(EnPayChannelType? channel) => channel switch
    {
        EnPayChannelType.EPCT_PL => ServiceSettings.Inst.Key("parloMerchant"),
        EnPayChannelType.EPCT_ZFB => ServiceSettings.Inst.Key("alipayMerchant"),
        _ => "",
    };

    // Goods

    public static Question<M_GetQivGoodsCfgResponse> RqeustGetItemListAll(Component owner) =>
        Ask<M_GetQivGoodsCfgRequest, M_GetQivGoodsCfgResponse>(owner, MTID_M_GET_QIV_GOODS_CFG, new()
        {
            uid = Uid,
            area_code = Area,
            language = Language,
            channel = Channel,
            is_study_chess_version = 1,
            is_new_cfg = 1,
            is_activity_version = 1,
            is_fly_cutter_item = 1,
        });

    public static Question<M_GetNewShopGoodsCfgResponse> M_GetNewShopGoodsCfgRequest(Component owner) =>
        Ask<M_GetNewShopGoodsCfgRequest, M_GetNewShopGoodsCfgResponse>(owner, MTID_M_GET_NEW_SHOP_GOODS_CFG,
            new() { uid = Uid, area_code = Area, language = Language, channel = Channel });

    public static Question<M_GetActiveGoodsCfgResponse> M_GetActiveGoodsCfgRequest(Component owner) =>
        Ask<M_GetActiveGoodsCfgRequest, M_GetActiveGoodsCfgResponse>(owner, MTID_M_GET_ACTIVE_GOODS_CFG,
            new() { uid = Uid, area_code = Area, language = Language, channel = Channel });

    public static Question<M_GetHomePagePopupGoodsCfgResponse> M_GetHomePagePopupGoodsCfgRequest(Component owner) =>
        Ask<M_GetHomePagePopupGoodsCfgRequest, M_GetHomePagePopupGoodsCfgResponse>(owner, MTID_M_GET_HOME_PAGE_POPUP_GOODS_CFG,
            new() { uid = Uid, area_code = Area, language = Language, channel = Channel, is_pl_subscribe_version = CanSubscribe });

    public static Question<M_GetSeasonGoodsCfgResponse> M_GetSeasonGoodsCfgRequest(Component owner) =>
        Ask<M_GetSeasonGoodsCfgRequest, M_GetSeasonGoodsCfgResponse>(owner, MTID_M_GET_SEASON_GOODS_CFG,
            new() { uid = Uid, area_code = Area, language = Language, channel = Channel, is_new_cfg = 1 });

    public static Question<M_GetQivGoodsDotResponse> M_GetQivGoodsDotRequest(Component owner) =>
        Ask<M_GetQivGoodsDotRequest, M_GetQivGoodsDotResponse>(owner, MTID_M_GET_QIV_GOODS_DOT, new() { uid = Uid });

    // Memberships

    public static Question<M_GetMemberGoodsCfgResponse> M_GetMemberGoodsCfgRequest(Component owner) =>
        Ask<M_GetMemberGoodsCfgRequest, M_GetMemberGoodsCfgResponse>(owner, MTID_M_GET_MEMBER_GOODS_CFG, new()
        {
            uid = Uid,
            area_code = Area,
            language = Language,
            channel = Channel,
            is_activity_version = 1,
            is_pl_subscribe_version = CanSubscribe,
        });

    public static Question<M_GetAiCoachGoodsCfgResponse> M_GetAiCoachGoodsCfgRequest(Component owner) =>
        Ask<M_GetAiCoachGoodsCfgRequest, M_GetAiCoachGoodsCfgResponse>(owner, MTID_M_GET_AI_COACH_GOODS_CFG,
            new() { uid = Uid, area_code = Area, language = Language, channel = Channel });

    /// <param name="guidePopup">As the result of the last game has named it.</param>
    public static Question<M_GetPopupGoodsCfgResponse> M_GetPopupGoodsCfgRequest(
        Component owner, PopupSceneType scene, int guidePopup, int is_subscribe_version) =>
        Ask<M_GetPopupGoodsCfgRequest, M_GetPopupGoodsCfgResponse>(owner, MTID_M_GET_POPUP_GOODS_CFG, new()
        {
            uid = Uid,
            area_code = Area,
            language = Language,
            channel = Channel,
            scene = (int)scene,
            sub_scene = guidePopup,
            version = UtilityTools.CurVersion,
            is_subscribe_version = is_subscribe_version,
            is_new_cfg = 1,
        });

    public static Question<M_UnsubscribeResponse> M_UnsubscribeRequest(Component owner, int item_id) =>
        Ask<M_UnsubscribeRequest, M_UnsubscribeResponse>(owner, MTID_M_CANCEL_SUBSCRIBE, new() { item_id = item_id })
            .Saying(reply => StrUtil.GetStr("取消订阅异常,错误码：") + reply.result);

    // Owned items

    public static Question<M_FetchBackpackItemResponse> M_FetchBackpackItemRequest(Component owner, int outOfTime) =>
        Ask<M_FetchBackpackItemRequest, M_FetchBackpackItemResponse>(owner, MTID_M_FETCH_BACKPACK_ITEM,
            new() { uid = Uid, area_code = Area, language = Language, channel = Channel, is_fly_cutter_item = 1 }, outOfTime);

    public static Question<FetchMyItemListResponse> RequestMyItemList(Component owner, int outOfTime) =>
        Ask<FetchMyItemListRequest, FetchMyItemListResponse>(owner, MTID_FETCH_MY_ITEM_LIST,
            new() { uid = Uid, area_code = Area, language = Language, channel = Channel, is_fly_cutter_item = 1 }, outOfTime);

    public static Question<QivUseItemResponse> RequestQivUseItem(Component owner, int itemId) =>
        Ask<QivUseItemRequest, QivUseItemResponse>(owner, MTID_QIV_USE_ITEM, new() { uid = Uid, item_id = itemId });

    public static Question<QivCancelUseItemResponse> RequestQivCancelUseItem(Component owner, int itemId) =>
        Ask<QivCancelUseItemRequest, QivCancelUseItemResponse>(owner, MTID_QIV_CANCEL_USE_ITEM, new() { uid = Uid, item_id = itemId });

    /// <param name="op_type">0 for Go, 1 for fly-cutter games.</param>
    public static Question<ChangeFlyCutterGradeResponse> ChangeFlyCutterGradeRequest(Component owner, int op_type, int new_grade) =>
        Ask<ChangeFlyCutterGradeRequest, ChangeFlyCutterGradeResponse>(owner, MTID_CHANGE_FLY_CUTTER_GRADE,
            new() { uid = Uid, op_type = op_type, new_grade = new_grade });

    public static Question<ChangeFlyCutterRecordResponse> ChangeFlyCutterRecordRequest(Component owner, int op_type) =>
        Ask<ChangeFlyCutterRecordRequest, ChangeFlyCutterRecordResponse>(owner, MTID_CHANGE_FLY_CUTTER_RECORD,
            new() { uid = Uid, op_type = op_type });

    static Question<TReply> Ask<T, TReply>(Component owner, QSHOP_MSG_ID msgID, T request, int outOfTime = ChannelMgr.OutOfTime)
        where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)msgID, request, ServerType.SVR_TYPE_SHOP, outOfTime: outOfTime);
}
