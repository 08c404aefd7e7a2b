using Mochuan.Client.Features.AiCoach;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>The coach's greeting at the start of a game: the opponent's latest results, for a few seconds.</summary>
public sealed class GoAiCoachTipsView(Template strip) : Component
{
    const double AutoCloseDelaySeconds = 3;

    public void LoadInfo(AICoachInfo info)
    {
        strip.Say("winRate", CoachText.Chances(info));
        strip.Say("recentTotalNum", StringHelper.Dotted(StrUtil.GetStr("对手"), CoachText.Recent(info.opponent_user_info?.last_perf)));
        strip.Pages("isShowAiCoachTipsInfo").Page = 1;
        Delay(AutoCloseDelaySeconds, Close);
    }

    protected override void OnCreated() => strip.OnClick("aiCoachTipsClose", Close);

    void Close() => strip.Pages("isShowAiCoachTipsInfo").Page = 0;
}
