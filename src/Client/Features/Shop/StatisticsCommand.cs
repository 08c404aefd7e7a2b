using qiv_statistics;
using static qiv_statistics.CLINET_MSG_ID;

namespace Mochuan.Client.Features.Shop;

/// <summary>Reports which offers were shown, followed and paid. Nothing waits for the answers.</summary>
public static class StatisticsCommand
{
    static string Version => UtilityTools.CurVersion;

    static string ChannelId => $"{UtilityTools.CurChannelId}";

    public static void SendReportShouChongPopupRequest(int goodsId, PopupLocateType place) => Send(MTID_REPORT_SHOUCHONG_POPUP,
        new ReportShouChongPopupRequest
        { uid = Uid, type = (int)place, item_id = goodsId, client_type = User.clientType, client_version = Version, channel_id = ChannelId });

    public static void SendReportShouChongPopupClickRequest(int goodsId, PopupLocateType place) => Send(MTID_REPORT_SHOUCHONG_POPUP_CLICK,
        new ReportShouChongPopupClickRequest
        { uid = Uid, type = (int)place, item_id = goodsId, client_type = User.clientType, client_version = Version, channel_id = ChannelId });

    public static void SendReportShouChongPaySucessRequest(int goodsId, PopupLocateType place) => Send(MTID_REPORT_SHOUCHONG_PAY_SUCESS,
        new ReportShouChongPaySucessRequest
        { uid = Uid, type = (int)place, item_id = goodsId, client_type = User.clientType, client_version = Version, channel_id = ChannelId });

    public static void SendVipEndTipsRequest(bool hasExpired, PopupOpType step) => Send(MTID_REPORT_MEMBER_EXPIRE,
        new ReportMemberExpirePopupRequest { uid = Uid, sceen = (int)(hasExpired ? MemberExpire.ME_ACTIVATE : MemberExpire.ME_RENEW), optype = (int)step });

    public static void HttpReportGuidePopupRequest(int sceen, PopupOpType step, int is_winner) =>
        Send(MTID_REPORT_GUIDE_POPUP, new ReportGuidePopupRequest { uid = Uid, sceen = sceen, optype = (int)step, is_winner = is_winner });

    public static void SendReportVipShop(VipOpenFrom from, VipShopReportOpType step, int goodsId = 0) =>
        Send(MTID_REPORT_VIP_SHOP, new ReportVipShopRequest { scene_id = (int)from, op_type = (int)step, goods_id = goodsId });

    /// <summary>All answers consist of a result, so one class reads them.</summary>
    internal static void StatisticsServiceProcess(int result, int msgID, byte[]? body)
    {
        if ((result != 0 ? result : NetMessage.DecodeProto<ReportVipShopResponse>(body)?.result) is not (0 or null) and var failure)
            Log.Info($"The report {(CLINET_MSG_ID)msgID} has failed: {failure}");
    }

    static void Send<T>(CLINET_MSG_ID msgID, T report) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)msgID, report, ServerType.SVR_TYPE_QIV_STATISTICS_SVR, outOfTime: ChannelMgr.Unanswered);
}
