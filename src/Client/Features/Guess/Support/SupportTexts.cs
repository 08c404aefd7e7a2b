using proto;
using static ConstCfg.ErrorCode;
using static proto.SC_MOBILE_BET_ErrorCode;

namespace Mochuan.Client.Features.Guess;

/// <summary>What the user is told when a stake does not go through.</summary>
public static class SupportTexts
{
    static readonly Dictionary<SC_MOBILE_BET_ErrorCode, string> OfTransitServer = new()
    {
        [E_RET_UPDATE_ECSYS_FAILED] = "更新金币数据失败",
        [NEC_SC_BET_MONEY_INSUFFICIENT] = "墨币不足",
        [NEC_SC_BET_STAGE] = "已经超过支持阶段",
        [NEC_SC_BET_GAME_OVER] = "对局已结束",
        [NEC_SC_BET_MONEY_LIMIT] = "墨币超过限制",
        [NEC_SC_BET_BET_COUNT_LIMIT] = "支持次数超过限制",
        [NEC_SC_BET_NOT_BET_ROOM] = "非支持房间",
        [NEC_SC_BET_CHANGE_STAGE] = "区间已变化",
        [NEC_SC_BET_SAME_STAGE_CANNT_DIFFERENT] = "同一区间只能押1方",
        [NEC_SC_BET_NOT_ENOUGH_SPECTATOR] = "普通支持对弈房间少于20人围观不能使用支持类道具",
        [NEC_SC_BET_NOT_MAIN_LOBBY] = "非主大厅不能使用支持类道具",
        [NEC_SC_BET_BLACK_WHITE_OFFLINE] = "失败：有对弈者掉线",
        [NEC_SC_BET_HANDS_LIMIT] = "支持结束",
        [NEC_SC_BET_NOMONEY] = "墨币不足",
        [NEC_SC_BET_PLAYER_LOSETOLIMIT_DAILY] = "支持失败，你今天已损失够多了，请休息一会吧",
        [NEC_SC_BET_PLAYER_LOSETOLIMIT_MONTHLY] = "支持失败，你本月已损失够多了，请休息一会吧",
        [NEC_SC_BET_PLAYER_ARRIVEDLIMIT_THISGAME] = "支持失败，你已达到本局支持上限",
        [NEC_SC_BET_PLAYER_NEARTOLIMIT_THISGAME] = "支持失败，你本局即将达到支持总上限",
        [NEC_SC_BET_ARRIVEDTOTALLIMIT_THISGAME] = "支持失败，本局已达到支持总上限",
        [NEC_SC_BET_NOT_PRO_GAME_TO_USE_ITEM] = "当前道具仅限职业或直播对局使用",
        [NEC_SC_MOBILE_BET_BACK_MONEY_GAME_OVER] = "对局已结束,无效支持的墨币已返还",
        [NEC_SC_BET_ODD_UNBALANCE] = "支持失败，支持已结束！",
        [NEC_SC_BET_ODD_ALREADY_BALANCE_LIMIT] = "支持失败，支持已结束！",
    };

    /// <summary>A leading blank is part of the text's key in the translation table.</summary>
    static readonly Dictionary<ConstCfg.ErrorCode, string> OfSupportManager = new()
    {
        [NEC_FETCH_BET_GAME_INVALID_BET_GAME_KEY] = " 支持对局不存在",
        [NEC_INVALID_BET_STAGE] = " 支持已过区间",
        [NEC_INVALID_CURRENT_BET_STAGE] = " 支持已过当前区间",
        [NEC_INVALID_BET_UID] = " 支持玩家不存在",
        [NEC_HAS_BET_OTHER_GAME_USER] = " 同一区间内只能支持一方",
        [NEC_EXCEED_MAX_BET_COUNT] = " 支持次数已到上限",
        [NEC_EXCEED_USER_GAME_MAX_BET_MONEY] = " 超过本局支持限额",
        [NEC_EXCEED_GAME_MAX_BET_MONEY] = " 本局支持已达上限，支持结束。",
        [NEC_EXCEED_GAME_WARNING_MAX_BET_MONEY] = " 本局支持已达预警值，支持结束。",
        [NEC_HAS_CLOSE_BET] = "支持失败，已封盘",
        [NEC_LESS_THAN_MIN_BET_MONEY] = "最少支持1000墨币",
        [NEC_GREATER_THAN_MAX_BET_MONEY] = "超过单次支持限额",
        [NEC_INVALID_FEE_CONFIG] = "支持失败，服务费错误",
        [NEC_INVALID_FEE_MONEY_CONFIG] = "支持失败，服务费金额错误",
        [NEC_PLAYER_ALREADY_IN_BETTING] = "支持频率过高，请稍后再试",
        [NEC_23_BET_HANDS_LIMIT] = "支持失败，支持已结束",
        [NEC_GAME_END_BET_LIMIT] = "支持失败，对局已结束",
        [NEC_INVALID_ITEM_ID] = "本局不能使用本道具",
        [NEC_INVALID_ITEM_COUNT] = "道具数量错误",
        [NEC_FORBID_USE_ITEM] = "本局不能使用道具",
        [NEC_ITEM_NOT_ENOUGH] = "道具数量不足",
        [NEC_BET_BALANCE_LIMIT] = "支持失败",
        [NEC_BET_PLAYER_LOSETOLIMIT_DAILY] = "您今天已损失够多了，请休息一会吧",
        [NEC_BET_PLAYER_LOSETOLIMIT_MONTHLY] = "您本月已损失够多了，请休息一会吧",
        [NEC_EXCEED_USER_WEEK_MAX_SUPPORT_MONEY] = "本周刀神支持已到上限，休息一下吧",
        [NEC_EXCEED_USER_MONTH_MAX_SUPPORT_MONEY] = "本月刀神支持已到上限，休息一下吧",
        [NEC_BET_GAME_OB_COUNT_LIMIT] = "支持对局需要至少20人观战才能使用支持道具",
    };

    public static string GetErrorCodeStr(int code, bool isOneRange) =>
        code == (int)NEC_SC_BET_MONEY_LIMIT && isOneRange ? StrUtil.GetStr("本次对局最大支持数额为1000000")
        : OfTransitServer.TryGetValue((SC_MOBILE_BET_ErrorCode)code, out var text) ? StrUtil.GetStr(text)
        : StrUtil.GetStr("错误信息{0}", code);

    public static string GetQgwLiveSupportDicErrorCodeTip(int code) =>
        OfSupportManager.TryGetValue((ConstCfg.ErrorCode)code, out var text) ? StrUtil.GetStr(text).Trim() : StrUtil.GetStr("支持失败，错误码：{0}", code);

    /// <summary>The stake may have been taken all the same.</summary>
    public static void TellUnanswered()
    {
        Tips.Show(StrUtil.GetStr("没有收到回复，请查看支持名单和余额后再试"));
        UserInfoData.Inst.UpdateSelfInfo();
    }

    public static void ShowRemainingTimesUsedUpAlert()
    {
        var member = UserInfoData.Inst.Self.Viptype;
        if (member == VipType.PlatinumCardVip)
        {
            NewAlert.ShowAlert(StrUtil.GetStr("剩余次数已经用完"), AlertType.Ok);
            return;
        }
        var (text, offer) = member == VipType.GoldCardVip
            ? ("剩余次数已经用完,升级会员可获得更多支持次数", "升级会员")
            : ("剩余次数已经用完,加入会员可获得更多支持次数", "加入会员");
        NewAlert.Confirm(
            StrUtil.GetStr(text), Shop.ShopHelp.OpenVipFromGuessSupportTimesUsedUp,
            OkBtnText: StrUtil.GetStr(offer), CancelBtnText: StrUtil.GetStr("知道了"));
    }
}
