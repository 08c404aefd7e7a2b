using Mochuan.Client.Features.Shop;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>The AI coach's membership, and what its server pushes.</summary>
public sealed class AiCoachController : SessionSingleton<AiCoachController>
{
    Task<bool>? membership;

    public event Action<NotifyAiCoachLiveHandAnalysis>? ActionOnNotifyAiCoachLiveHandAnalysis;

    public event Action<NotifyDisplayDesc>? ActionOnNotifyDisplayDesc;

    public event Action<NotifyDisplayImage>? ActionOnNotifyDisplayImage;

    /// <summary>Opens the offer of the membership.</summary>
    public static void ShowMembership() => AppUIManager.Inst.OpenFGUIByWindow(new AiCoachVipView());

    /// <summary>The end of a membership is held against the server's time as the user's record has it.</summary>
    public static bool ParseIsAiCoachVip(GetAiCoachVipInfoResponse? reply) => reply is { result: 0 }
        && (reply.is_ai_coach_subscribe == true || reply.is_combine_subscribe == true || reply.deadline > UserInfoData.Inst.Self.server_time);

    /// <summary>Tells the owner, while it lives, of each purchase that includes the coach.</summary>
    public static void WhenBought(Component owner, Action action) => owner.Listen(eEventType.Pay_BuyResponse, data =>
    {
        if (data is [ShopInfo sale] && ActivityBuyModel.Inst.CanConvertToAiCoachAnalyze(sale.goodsItem.id))
            action();
    });

    /// <summary>Has the coach analyse a finished game. An analysis that says nothing in time counts as finished.</summary>
    public static async void Convert(Component owner, long chessId, Action finished)
    {
        if (chessId <= 0)
        {
            Tips.Show(StrUtil.GetStr("棋谱ID无效，无法开始分析"));
            return;
        }
        if (await AiCoachService.ConvertToAiCoachAnalyzeRequest(owner, chessId) is var reply and not { result: 0 })
        {
            Tips.Show(StrUtil.GetStr("请求异常，错误码：{0}", reply?.result ?? -1));
            return;
        }
        var wait = Ai.AiPrompts.ShowWait(owner);
        await AiCoachService.ConvertFinishNotifyRequest(owner, chessId);
        wait.Close();
        finished();
    }

    /// <summary>False when no answer came. Those who ask while a request is under way share it.</summary>
    public Task<bool> IsAiCoachVip() => membership is { IsCompleted: false } ? membership : membership = AskMembership();

    public void OnNotifyAiCoachLiveHandAnalysis(NotifyAiCoachLiveHandAnalysis push) => ActionOnNotifyAiCoachLiveHandAnalysis?.Invoke(push);

    public void OnNotifyDisplayDesc(NotifyDisplayDesc push) => ActionOnNotifyDisplayDesc?.Invoke(push);

    public void OnNotifyDisplayImage(NotifyDisplayImage push) => ActionOnNotifyDisplayImage?.Invoke(push);

    async Task<bool> AskMembership() => ParseIsAiCoachVip(await AiCoachService.GetAiCoachVipInfoRequest(this));
}
