using Mochuan.Client.Features.AiCoach;
using Mochuan.Client.Features.Shop;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>The line about the opponent in the coach's strip. For one who may not see it, it offers the trial or the membership.</summary>
/// <param name="unlocked">The user may see the coach now.</param>
public sealed class GoAiCoachPKView(Template strip, Action unlocked) : Component
{
    const int Viewable = 0, FreeTrial = 1, ForMembers = 2;
    const string RateLink = "circleclick", SkillLink = "openSkill";

    GoAiCoachTipsView tips = null!;
    AiCoachGuidView guide = null!;
    GetAiCoachInfoResponse? reply;
    int askedAtHand;
    bool hasGreeted;

    RichText Line => strip.Child<RichText>("winRateDes");

    RichText Chances => strip.Child<RichText>("chances");

    string Tags => $"[url={SkillLink}]{CoachText.Tags(reply!.ai_coach_info.tag_info_list)}[/url]";

    public void GameStart()
    {
        hasGreeted = AiCoachPanel.Hand > 1;
        LoadInfo();
    }

    public void Show(GetAiCoachInfoResponse? answer)
    {
        reply = answer is { hide: false, ai_coach_info: not null } ? answer : null;
        strip.SetGObjectVisble("AiCoachPK", reply is not null);
        strip.SetGObjectVisble("winRateDes", reply is not null);
        Chances.IsVisible = reply is not null;
        guide.LoadInfo(reply?.member_notify);
        if (reply?.ai_coach_info is not { } info)
            return;
        strip.IsVisible = true;
        strip.Pages("status").Page = reply.can_view == true ? Viewable : reply.can_get_free == true ? FreeTrial : ForMembers;
        if (reply.can_view != true)
        {
            Describe(CoachText.Markup(info.no_privilege_desc), info.app_sale_url);
            return;
        }
        (Chances.Markup, Line.Markup) = ($"[url={RateLink}]{CoachText.Chances(info)}[/url]", Tags);
        if (reply.display_pop == true && !hasGreeted)
            tips.LoadInfo(info);
        hasGreeted = true;
    }

    /// <summary>Nothing is told of an opponent who is still anonymous.</summary>
    public void OnRoundChanged()
    {
        guide.OnRoundChanged();
        var shownAt = QivGameController.HideUserRound;
        if (reply is null && AiCoachPanel.Hand >= (askedAtHand < shownAt ? shownAt : askedAtHand + AiCoachGuidView.AutoHideAfterHands))
            LoadInfo();
    }

    protected override void OnCreated()
    {
        (tips, guide) = (Object.Add(new GoAiCoachTipsView(strip)), Object.Add(new AiCoachGuidView(strip)));
        strip.OnClick("rateButton", () => AppUIManager.Inst.OpenFGUIByWindow(new AiCoachPKView(reply!.ai_coach_info)));
        strip.OnClick("awardAiCoach", () => AiCoachCardView.ObtainTrial(this, Unlock, wasAskedFor: true));
        strip.OnClick("openVipAiCoach", () =>
        {
            ShopHelp.ReportVipOpening(VipOpenFrom.AiCoachPk);
            AiCoachVipView.ShowAiCoachVipView();
        });
        Line.LinkTapped += OnLink;
        Chances.LinkTapped += OnLink;
        AiCoachController.WhenBought(this, Unlock);
        var coach = AiCoachController.Inst;
        coach.ActionOnNotifyDisplayDesc += OnDesc;
        WhenDestroyed(() => coach.ActionOnNotifyDisplayDesc -= OnDesc);
    }

    async void LoadInfo()
    {
        askedAtHand = AiCoachPanel.Hand;
        Show((await AiCoachService.GetAiCoachInfoRequest(this, GameSvrMgr.Inst.GetRoomKey(), PlayerMgr.Inst.OpponentUserInfo?.uid).Quietly()).Reply);
    }

    /// <summary>
    /// What is known of the opponent has the second line to itself.
    /// The address is never opened: it only says that the text leads to the membership.
    /// </summary>
    void Describe(string markup, string? saleUrl)
    {
        var words = string.IsNullOrEmpty(saleUrl) ? markup : RichText.Link(markup);
        (Chances.Markup, Line.Markup) = reply?.ai_coach_info.tag_info_list.Count > 0 ? (words, Tags) : ("", words);
    }

    void OnLink(string link)
    {
        if (link == SkillLink)
            AppUIManager.Inst.OpenFGUIByWindow(new AiCoachSkillView(reply!.ai_coach_info, canView: reply.can_view == true));
        else if (link != RateLink)
            AiCoachVipView.ShowAiCoachVipView();
        else if (string.Concat(reply!.ai_coach_info.desc.Select(part => part.desc)) is { Length: > 0 } explanation)
            Tips.Show(explanation, countdownTime: 3);
    }

    void Unlock()
    {
        guide.Hide();
        LoadInfo();
        unlocked();
    }

    void OnDesc(NotifyDisplayDesc push)
    {
        if (AiCoachPanel.IsThisRoom(push.room_key))
            Describe(push.desc ?? "", push.url);
    }
}
