using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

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
        strip.Child<RichText>("guidText").Markup = $"{notice.notify_info} {CoachText.Link(StrUtil.GetStr(notice.type == Renew ? "续费" : "开通"))}";
        strip.SetGObjectVisble("AiCoachGuid", true);
        var key = $"AiCoachGuidT0Played{UserInfoData.Inst.Self.uid}";
        if (notice.special == true && World.Preferences.GetText(key).Length == 0)
        {
            World.Preferences.SetText(key, "1");
            strip.Stamp("AiCoachGuid");
        }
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
            AiCoachController.ShowMembership();
        };
    }
}
