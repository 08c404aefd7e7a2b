using pos_judge_svr;
using static pos_judge_svr.POS_ERR_CODE;

namespace Mochuan.Client.Features.Ai;

/// <summary>What every screen with an AI says while it thinks, and when it refuses.</summary>
public static class AiPrompts
{
    /// <summary>Whoever asked closes it, and says if no answer came.</summary>
    /// <param name="owner">The window goes with it.</param>
    /// <param name="position">A single position that is analysed: the window tells its place in the queue, and leaving the window gives the analysis up.</param>
    public static WaitView ShowWait(Component owner, ReqKatagoParam? position = null)
    {
        var wait = WaitView.Show(new(KatagoCommand.AnalysisSeconds, StrUtil.GetStr("分析中"), IsRetry: true));
        owner.WhenDestroyed(wait.Close);
        if (position is not null)
        {
            wait.ActionQueueCallback += () => ShowPlace(wait, position);
            wait.ActionCancel += () => KatagoCommand.CancelRequestKatago(UserSession.Current, position);
        }
        return wait;
    }

    /// <summary>Says why there is no analysis.</summary>
    /// <param name="code">Null when no answer came.</param>
    /// <param name="useSinglePoint">Runs if the user follows the advice to ask for one candidate only.</param>
    public static void ReqKatagoError(int? code, string? desc, Action? useSinglePoint = null)
    {
        switch ((POS_ERR_CODE?)code)
        {
            case null:
                Tips.Show(StrUtil.GetStr("澄弈推荐排队较多，请稍后再试"));
                break;
            case NEC_ORLEN_SCORE_NOT_ENOUGH:
                OfferPoints(areTooFew: true);
                break;
            case NEC_ORLEN_REPLAY_HAS_CANCEL:
                break;
            case NEC_KATAGO_REQ_EXIST:
                Tips.Show(StrUtil.GetStr("已请求,请勿重复请求"));
                break;
            case NEC_KATAGO_QUERY_TIMEOUT_NEED_VIP:
                NewAlert.OfferMembership(StrUtil.GetStr("请求超时，建议开通私教会员"), Entrances.Open.CoachMembership);
                break;
            case NEC_KATAGO_QUERY_TIMEOUT_NEED_1POINT:
                NewAlert.Confirm(StrUtil.GetStr("请求超时，建议使用单选"), () => useSinglePoint?.Invoke());
                break;
            case NEC_KATAGO_REQ_COUNT_LIMIT:
                Tips.Show(StrUtil.GetStr("本局支招次数已用完"));
                break;
            default:
                Tips.Show(string.IsNullOrEmpty(desc) ? StrUtil.GetStr("请求异常:{0}", code) : desc);
                break;
        }
    }

    /// <summary>Leads to the tasks that earn points; never away from a running game.</summary>
    public static void OfferPoints(bool areTooFew)
    {
        if (SceneMgr.Inst.CurSceneName == App.SceneType.GamingScene)
            Tips.Show(areTooFew ? StrUtil.GetStr("您的澄弈积分以不足") : StrUtil.GetStr("正在对中无法领取澄弈积分"));
        else
            GoOrLenTask(areTooFew ? 0 : 1);
    }

    /// <summary>Asks whether to go and get points for the AI's analyses.</summary>
    /// <param name="type">0 when there are too few, otherwise some wait to be collected.</param>
    /// <param name="callBack">Gets true after the user has agreed.</param>
    public static void GoOrLenTask(int type, Action<bool>? callBack = null) => NewAlert.Confirm(
        StrUtil.GetStr(type == 0 ? "澄弈积分不足,是否前往获取？" : "是否前往领取澄弈积分？"),
        () =>
        {
            Entrances.Open.AiTasks();
            callBack?.Invoke(true);
        });

    /// <summary>Keeps a "ui://Katago/Points" up to date, and binds its two buttons.</summary>
    public static void BindPoints(Component owner, Template points)
    {
        var data = OrlenData.Inst;
        data.Watch(owner, () => points.Say("aiCardCount", data.PointsText));
        points.OnClick("rechargeButton", () => OfferPoints(areTooFew: false));
        points.OnClick("scorerule", () =>
        {
            if (data.orlenExplain.Count > 0)
                HelpTips.Show(data.orlenExplain);
        });
    }

    static async void ShowPlace(WaitView wait, ReqKatagoParam position)
    {
        if (await KatagoCommand.OrlenReplayStatusRequest(wait, position.pieces) is { Reply: { } reply })
            wait.SetQueue(reply.rank ?? 0);
    }
}
