using Mochuan.Client.Features.AiCoach;
using Mochuan.Client.Features.Play;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Modes;

/// <summary>The AI coach's trials: passes for games against the AI, and a reminder of those for games against people.</summary>
public sealed partial class GameModeSelectView
{
    GetPresentTipResponse? presentTip;
    bool hasAskedForTrial;

    async void AskForPresentTip() => presentTip = (await AiCoachService.GetPresentTipRequest(this).Quietly()).Reply;

    void ObtainTrialOnce()
    {
        if (hasAskedForTrial)
            return;
        hasAskedForTrial = true;
        AiCoachCardView.ObtainTrial(this, AiChessCommand.GetAgainstAiPrivilegeInfo, wasAskedFor: false);
    }

    void ItemClick(PlayTypeItem.PlayTypeInfo playType)
    {
        if (AppData.Inst.currentPanel != Panel19 || presentTip is not { is_display_tip: true } tip)
        {
            ProcessItemMatching(playType);
            return;
        }
        presentTip = null;
        AiCoachCardView.ShowAiCoachFreeView(tip.remain_count, () => ProcessItemMatching(playType));
        AiCoachService.DisplayPresentTipRequest(this);
    }
}
