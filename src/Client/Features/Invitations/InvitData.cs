using Mochuan.Client.Features.Play;
using Mochuan.Client.Features.Share;
using proto.room;

namespace Mochuan.Client.Features.Invitations;

/// <summary>The user's own invitation: its rule, its request and its link.</summary>
public sealed partial class InvitData : SessionSingleton<InvitData>
{
    const int LinkVersion = 2000, GameShowType = 10;

    /// <summary>The game that was offered last.</summary>
    public InviteRule Rule { get; private set; } = new();

    /// <summary>Where the invitation's link is shared; no target for one that is sent inside the client.</summary>
    public SharePlatform InvitType { get; private set; }

    /// <summary>The invitation is for whoever gets its link.</summary>
    public bool bIsShare => InvitType != SharePlatform.CHAT;

    /// <summary>A teaching fee, which the inviter must be able to pay. No form sets one.</summary>
    public int curPaymoney { get; set; }

    /// <summary>The waiting screen opens as soon as the server agrees.</summary>
    /// <param name="invitee">Null for an invitation by link.</param>
    /// <param name="shareTo">Where the link goes.</param>
    public void Send(InviteRule rule, Invitee? invitee, SharePlatform shareTo = SharePlatform.YP)
    {
        if (Self.qivMoney < curPaymoney)
        {
            UIDialog.Show(StrUtil.GetStr("指导费不能超过余额"), UIDialog.UIDialogType.OK);
            return;
        }
        (Rule, InvitType) = (rule, invitee is null ? shareTo : SharePlatform.CHAT);
        GameResultData.Inst.PlayTypeInfo = null;
        var field = AppData.Inst.FiledId = rule.FieldId(bIsShare);
        var readsOurName = invitee is null || UserInfoHelp.IsSameCountry(invitee.Country);
        bool? isCapture = rule.Mode == InviteMode.Capture ? true : null;
        var negotiation = new ClientNegotiationInfo
        {
            invitee_uid = invitee?.Uid ?? 0,
            inviter_name = readsOurName ? Self.userName : Self.englishname,
            inviter_uid = Self.uid,
            inviter_grade = Self.dan,
            is_inviter_support_japanese_chizi_rule = isCapture,
            is_inviter_support_moretimeoptions = isCapture,
        };
        Msgs.Inst.Fire(eEventType.ShowWaitRing, GameSvrMgrCommand.SecondsToAgree);
        GameSvrMgrService.Inst.Invite(negotiation, rule.ToGameRule(Self.uid), field == 0 ? null : $"{field}");
    }

    /// <summary>Shares the link of the invitation that waits for its answer.</summary>
    public void SendPlatInvt()
    {
        if (GameSvrMgrService.Inst.InviteSession is not { } session)
            return;
        if (InvitType == SharePlatform.PL && !ParloHelp.IsInstallParlo())
        {
            NewAlert.ShowAlert(StrUtil.GetStr("未检测到可分享平台"), AlertType.Ok);
            return;
        }
        // YP's card shows the title alone.
        var title = InvitType == SharePlatform.PL ? MakeShareType() : MakeShareTitle();
        ShareManager.ShareWithUrl(InvitType, title, MakeShareDesc(), NewInviterFriendURLMaker(session)).Forget();
    }

    public string NewInviterFriendURLMaker(long session)
    {
        const int Round = 0, Support = 0, ChessId = 0, Roroze = 0, StatisticsShareType = 5;
        return ShareManager.Link(
            GameUrlConfigManager.Inst.InviteH5ShareURL,
            session, Round, StrUtil.GetStr("【好友约战】"), Self.gameuin, Support, ChessId, Roroze,
            GetInviteJson(session), StatisticsShareType, CorvinCommon.GetClientType, "");
    }

    string GetInviteJson(long session)
    {
        var invitation = new MsgCGIInvite
        {
            version = LinkVersion,
            BoardSize = Rule.curRoad,
            showtype = GameShowType,
            nickname = Self.nickName,
            grade = Self.dan,
            time = Rule.curtime,
            readtime = Rule.curreadtime,
            limit = Rule.curLimit,
            type = Rule.PlayingType,
            color = (int)Rule.MyStoneColor,
            hand = Rule.currangzi,
            dwSrcUin = Self.uid,
            additionRule = (int)Rule.additionRule,
            gametag = AppData.Inst.FiledId,
            dateid = BitConverter.GetBytes(session),
        };
        return $"{LinkVersion}:{JsonSerializer.Serialize(invitation, MsgCGIInvite.Json.Default.MsgCGIInvite)}";
    }

    string MakeShareTitle() => MakeShareType() + MakeShareDesc();

    string MakeShareType() => StrUtil.GetStr(Rule.Mode switch
    {
        InviteMode.SickleBrawl => "【镰刀乱斗】",
        InviteMode.BladeGod => "【刀神争霸】",
        _ => "【好友约战】",
    });

    string MakeShareDesc() =>
        $"{Self.nickName}[{UIHelper.GetGradeString(Self.dan)}] {StrUtil.GetStr(Rule.IsFly ? "比运气？你只有三成胜算" : "邀你来战！")}";
}
