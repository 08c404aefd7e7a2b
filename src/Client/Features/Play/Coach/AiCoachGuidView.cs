using Mochuan.Client.Features.AiCoach;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>The notice about the membership below the coach's strip. It goes by itself after some moves.</summary>
public sealed class AiCoachGuidView(Template strip) : Component
{
    public const int AutoHideAfterHands = 10;

    const int Renew = 1;

    int? showAtHand;

    public void LoadInfo(MemberNotifyInfo? notice)
    {
        if (notice is not { notify_info.Length: > 0 })
        {
            Hide();
            return;
        }
        showAtHand ??= AiCoachPanel.Hand;
        strip.Child<RichText>("guidText").Markup = $"{notice.notify_info} {RichText.Link(StrUtil.GetStr(notice.type == Renew ? "续费" : "开通"))}";
        strip.SetGObjectVisble("AiCoachGuid", true);
        if (notice.special == true && World.Preferences.Once($"AiCoachGuidT0Played{UserInfoData.Inst.Self.uid}"))
            strip.Stamp("AiCoachGuid");
    }

    public void OnRoundChanged()
    {
        if (AiCoachPanel.Hand - showAtHand >= AutoHideAfterHands)
            Hide();
    }

    public void Hide()
    {
        showAtHand = null;
        strip.SetGObjectVisble("AiCoachGuid", false);
    }

    protected override void OnCreated()
    {
        strip.OnClick("guidClose", Hide);
        strip.Child<RichText>("guidText").LinkTapped += _ =>
        {
            Hide();
            AiCoachVipView.ShowAiCoachVipView();
        };
    }
}
