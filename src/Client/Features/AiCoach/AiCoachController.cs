using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>The AI coach's membership.</summary>
public sealed class AiCoachController : SessionSingleton<AiCoachController>
{
    Task<bool>? membership;

    /// <summary>Opens the offer of the membership.</summary>
    public static void ShowMembership() => ComingFeatures.Announce();

    /// <summary>The end of a membership is held against the server's time as the user's record has it.</summary>
    public static bool ParseIsAiCoachVip(GetAiCoachVipInfoResponse? reply) => reply is { result: 0 }
        && (reply.is_ai_coach_subscribe == true || reply.is_combine_subscribe == true || reply.deadline > UserInfoData.Inst.Self.server_time);

    /// <summary>False when no answer came. Those who ask while a request is under way share it.</summary>
    public Task<bool> IsAiCoachVip() => membership is { IsCompleted: false } ? membership : membership = AskMembership();

    async Task<bool> AskMembership() => ParseIsAiCoachVip(await ChannelMgr.Inst.Ask<GetAiCoachVipInfoRequest, GetAiCoachVipInfoResponse>(
        this, (int)ClientMessageID.GET_AI_COACH_VIP_INFO, new() { uid = UserInfoData.Inst.Self.uid }, ServerType.AI_COACH_SVR));
}
