namespace Mochuan.Client.Features.Guess;

/// <summary>What the user is told when a stake does not go through.</summary>
public static class SupportTexts
{
    static readonly Dictionary<int, string> OfTransitServer = new()
    {
        [10202] = "更新金币数据失败",
        [10306] = "墨币不足",
        [-1101] = "已经超过支持阶段",
        [-1102] = "对局已结束",
        [-1103] = "墨币超过限制",
        [-1104] = "支持次数超过限制",
        [-1105] = "非支持房间",
        [-1106] = "区间已变化",
        [-1107] = "同一区间只能押1方",
        [-1108] = "普通支持对弈房间少于20人围观不能使用支持类道具",
        [-1109] = "非主大厅不能使用支持类道具",
        [-1110] = "失败：有对弈者掉线",
        [-1112] = "支持结束",
        [-1113] = "墨币不足",
        [-1114] = "支持失败，你今天已损失够多了，请休息一会吧",
        [-1115] = "支持失败，你本月已损失够多了，请休息一会吧",
        [-1116] = "支持失败，你已达到本局支持上限",
        [-1117] = "支持失败，你本局即将达到支持总上限",
        [-1118] = "支持失败，本局已达到支持总上限",
        [-1120] = "当前道具仅限职业或直播对局使用",
        [-1251] = "对局已结束,无效支持的墨币已返还",
        [-3300] = "支持失败，支持已结束！",
        [-3301] = "支持失败，支持已结束！",
    };

    /// <summary>A leading blank is part of the text's key in the translation table.</summary>
    static readonly Dictionary<int, string> OfSupportManager = new()
    {
        [160001] = " 支持对局不存在",
        [160003] = " 支持已过区间",
        [160004] = " 支持已过当前区间",
        [160005] = " 支持玩家不存在",
        [160006] = " 同一区间内只能支持一方",
        [160007] = " 支持次数已到上限",
        [160008] = " 超过本局支持限额",
        [160009] = " 本局支持已达上限，支持结束。",
        [160010] = " 本局支持已达预警值，支持结束。",
        [160011] = "支持失败，已封盘",
        [160012] = "最少支持1000墨币",
        [160013] = "超过单次支持限额",
        [160014] = "支持失败，服务费错误",
        [160015] = "支持失败，服务费金额错误",
        [160016] = "支持频率过高，请稍后再试",
        [160017] = "支持失败，支持已结束",
        [160018] = "支持失败，对局已结束",
        [160019] = "本局不能使用本道具",
        [160020] = "道具数量错误",
        [160021] = "本局不能使用道具",
        [160022] = "道具数量不足",
        [160023] = "支持失败",
        [160024] = "您今天已损失够多了，请休息一会吧",
        [160025] = "您本月已损失够多了，请休息一会吧",
        [160026] = "本周刀神支持已到上限，休息一下吧",
        [160027] = "本月刀神支持已到上限，休息一下吧",
        [160029] = "支持对局需要至少20人观战才能使用支持道具",
    };

    public static string GetErrorCodeStr(int code, bool isOneRange) =>
        code == (int)proto.SC_MOBILE_BET_ErrorCode.NEC_SC_BET_MONEY_LIMIT && isOneRange ? StrUtil.GetStr("本次对局最大支持数额为1000000")
        : OfTransitServer.TryGetValue(code, out var text) ? StrUtil.GetStr(text)
        : StrUtil.GetStr("错误信息{0}", code);

    public static string GetQgwLiveSupportDicErrorCodeTip(int code) =>
        OfSupportManager.TryGetValue(code, out var text) ? StrUtil.GetStr(text).Trim() : StrUtil.GetStr("支持失败，错误码：{0}", code);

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
