using Mochuan.Client.Features.Play;
using proto.room;

namespace Mochuan.Client.Features.Invitations;

/// <summary>Invitations of others, from the server or in a link. The user is always asked.</summary>
public sealed partial class InvitData
{
    const int StyleTestShowType = 13;
    const int WidestName = 20;

    /// <summary>Those whose games the user has begun: their links lead nowhere any more.</summary>
    public HashSet<long> Played { get; } = [];

    static bool IsPlaying => SceneMgr.Inst.IsPlaying;

    /// <summary>False when the link holds no invitation that can be played.</summary>
    public static bool OpenInviteTip(string gamedata)
    {
        var link = GlobalView.Inst.curDateInfo = CGIMaker.PaserInviteCgiNew(gamedata);
        if (link is { showtype: StyleTestShowType })
        {
            if (!IsPlaying)
                AppUIManager.Inst.OpenFGUIByWindow(new Ai.ChessStyleStartView());
            return true;
        }
        if (link is not { version: LinkVersion, dateid.Count: sizeof(long) } || InviteRule.Of(link) is not { IsPlayable: true } rule)
            return false;
        var session = BitConverter.ToInt64([.. link.dateid]);
        if (Inst.Played.Contains(session))
            Tips.Show(StrUtil.GetStr(GameSvrMgrService.NoLongerOpen));
        else if (link.dwSrcUin == Self.uid || link.dwSrcUin == Self.gameuin)
            Tips.Show(StrUtil.GetStr("这是您自己的邀请，请把链接发给好友"));
        else
            OfferIfOpen(new(session, rule, Inviter(link.nickname, link.grade), [link.dwSrcUin], IsByLink: true));
        return true;
    }

    public static void ShowFriendGameInviteTip(GameRuleConfirmNotify notify)
    {
        var about = notify.negotiation_info ?? new();
        if (notify is not { requester_uid: { } requester and not 0, rule: { } rule } || about.inviter_uid == Self.uid)
            return;
        Offer(new(
            notify.session_id ?? 0,
            InviteRule.Of(rule, notify.field_id ?? 0, Self.uid),
            Inviter(about.inviter_name, about.inviter_grade ?? 0),
            [requester, about.inviter_uid ?? requester],
            IsByLink: about.invitee_uid == 0));
    }

    public void Listen() => this.Listen(eEventType.Notify_Invite_Gaming_Or_Watching, data => ShowFriendGameInviteTip((GameRuleConfirmNotify)data[0]));

    static string Inviter(string? name, int grade) =>
        StrUtil.GetStr("{0}({1})", StringHelper.GetNickName(name?.ReplaceLineEndings(" "), WidestName), UIHelper.GetGradeString(grade));

    /// <summary>A link may have been played or withdrawn long ago. Without an answer the user may try it.</summary>
    static async void OfferIfOpen(AlertInviteData invitation)
    {
        var ring = IsPlaying ? null : Ring.Show(ChannelMgr.OutOfTime);
        var answer = await GameSvrMgrCommand.GameRuleAnswerRequest(Inst, accept: null, invitation.Session).Quietly();
        ring?.End();
        if (!AppUIManager.Inst.IsWaitedFor)
            return;
        if (answer.Refusal is null)
            Offer(invitation);
        else
            Tips.Show(StrUtil.GetStr(GameSvrMgrService.NoLongerOpen));
    }

    static void Offer(AlertInviteData invitation)
    {
        if (IsPlaying)
            return;
        if (XmlSetting.Inst.IsRefuseInviteTodayAny(invitation.RefusalKeys))
            invitation.Refuse();
        else if (AppData.Inst.CurrentUIStyle != AppUIStyleType.IosPreview)
            AppUIManager.Inst.OpenFGUIByWindow(new AlertForInvite(invitation));
    }
}
