using Avalonia.Controls;
using Mochuan.Client.Features.Play;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>The line about the opponent in the coach's strip. For one who may not see it, it offers the trial or the membership.</summary>
/// <param name="unlocked">The user may see the coach now.</param>
public sealed class GoAiCoachPKView(Template strip, Action unlocked) : Component
{
    const int Viewable = 0, FreeTrial = 1, ForMembers = 2, Renew = 1;
    const int AutoHideAfterHands = 10;

    GetAiCoachInfoResponse? reply;
    int askedAtHand;

    public async void LoadInfo()
    {
        askedAtHand = AiCoachPanel.Hand;
        Show(await AiCoachService.GetAiCoachInfoRequest(this, GameSvrMgr.Inst.GetRoomKey(), PlayerMgr.Inst.OpponentUserInfo?.uid));
    }

    public void Show(GetAiCoachInfoResponse? answer)
    {
        reply = answer is { result: 0, hide: false, ai_coach_info: not null } ? answer : null;
        strip.SetGObjectVisble("AiCoachPK", reply is not null);
        strip.SetGObjectVisble("winRateDes", reply is not null);
        if (reply?.ai_coach_info is not { } info)
            return;
        strip.IsVisible = true;
        strip.Pages("status").Page = reply.can_view == true ? Viewable : reply.can_get_free == true ? FreeTrial : ForMembers;
        strip.Child<RichText>("winRateDes").Markup = reply switch
        {
            { can_view: not true } => CoachText.Markup(info.no_privilege_desc),
            { member_notify: { notify_info.Length: > 0 } notice } => $"{notice.notify_info} [url][u]{StrUtil.GetStr(notice.type == Renew ? "续费" : "开通")}[/u][/url]",
            _ => Summary(info),
        };
    }

    /// <summary>Offers go away after some moves. An opponent who was hidden may be known by now.</summary>
    public void OnRoundChanged()
    {
        if (AiCoachPanel.Hand - askedAtHand < AutoHideAfterHands)
            return;
        if (reply is null)
            LoadInfo();
        else if (reply.can_view != true)
            strip.IsVisible = false;
        else if (reply.member_notify is not null)
        {
            reply.member_notify = null;
            Show(reply);
        }
    }

    protected override void OnCreated()
    {
        strip.OnClick("rateButton", () => AppUIManager.Inst.OpenFGUIByWindow(new AiCoachPKView(reply!.ai_coach_info)));
        strip.OnClick("awardAiCoach", () => AiCoachCardView.ObtainTrial(this, Unlock));
        strip.OnClick("openVipAiCoach", AiCoachController.ShowMembership);
        strip.Child<RichText>("winRateDes").LinkTapped += _ => AiCoachController.ShowMembership();
        AiCoachController.WhenBought(this, Unlock);
        var coach = AiCoachController.Inst;
        coach.ActionOnNotifyDisplayDesc += OnDesc;
        WhenDestroyed(() => coach.ActionOnNotifyDisplayDesc -= OnDesc);
    }

    static string Summary(AICoachInfo info)
    {
        var results = CoachText.Results(info.opponent_user_info?.last_perf);
        var tags = info.tag_info_list.ConvertAll(tag => tag.desc);
        var record = CoachText.Record(results.Count(won => won), results.Count(won => !won));
        return $"{StrUtil.GetStr("预测胜率")} {info.win_rate_desc} · {StrUtil.GetStr("对手")} {(tags.Count > 0 ? string.Join("、", tags) : record)}";
    }

    void Unlock()
    {
        LoadInfo();
        unlocked();
    }

    void OnDesc(NotifyDisplayDesc push)
    {
        if (AiCoachPanel.IsThisRoom(push.room_key))
            strip.Child<RichText>("winRateDes").Markup = push.desc ?? "";
    }
}
