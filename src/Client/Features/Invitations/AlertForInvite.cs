using Mochuan.Client.Features.Play;
using proto.error;

namespace Mochuan.Client.Features.Invitations;

/// <summary>Asks whether the user takes up an invitation. The game that begins closes the window.</summary>
public sealed class AlertForInvite(AlertInviteData data) : FGUIWindowBaseView
{
    bool isAccepted;

    public override bool allowDuplicate => false;

    protected override object _componentInfo => data.Session;

    protected override string TemplateAddress => "ui://Alert/AlertForInvite";

    protected override void Bind(Template root)
    {
        var rule = data.Rule;
        root.Say("Title", data.userInfo);
        root.Say("boardsize", $"{StrUtil.GetStr("{0}路", rule.curRoad)} {rule.ModeText}".Trim());
        root.Say("additionRule", rule.PlayingTypeText);
        root.Say("time", StrUtil.GetStr("{0}分钟{1}秒{2}次", rule.curtime / 60, rule.curreadtime, rule.curLimit).TrimStart('·', ' '));
        root.Say("content", UIHelper.GetHandicapString(rule.currangzi));
        root.Say("readtime", StrUtil.GetStr(rule.MyStoneColor switch
        {
            InviteColor.Black => "对方执黑",
            InviteColor.White => "我方执黑 ",
            _ => "猜先",
        }));

        // The window comes unasked: an Enter that was meant for a chat line must not begin a game.
        Layer.AnswersToEnter = false;
        root.OnClick("sure", Accept);
        root.OnClick("notAgreeBtn", Refuse);
        root.OnClick("refuse", RefuseForToday);
        this.Listen(eEventType.RM_INVITE_PLAYER_CANCEL_NOTIFY, OnCancelled);
        this.Listen(eEventType.OnQueryGameSvrMgrLock, OnReconnected);
    }

    protected override void OnDestroyed()
    {
        if (isAccepted)
            InvitData.Inst.Played.Add(data.Session);
    }

    void OnCancelled(object[] cancelled)
    {
        if (cancelled is not [long session] || session != data.Session)
            return;
        Tips.Show(StrUtil.GetStr(data.IsByLink ? GameSvrMgrService.NoLongerOpen : "对方已取消了对局邀请"));
        isAccepted = false;
        Expire();
    }

    /// <summary>Who has accepted can only wait, and the news that the invitation has ended may have been lost with the line.</summary>
    /// <param name="held">0 when the game has begun meanwhile.</param>
    async void OnReconnected(object[] held)
    {
        if (held is not [0] && isAccepted
            && (await GameSvrMgrCommand.GameRuleAnswerRequest(this, accept: null, data.Session).Quietly()).Code == (int)ErrorCode.NEC_INVALID_RULE_CONTEXT_ID)
            OnCancelled([data.Session]);
    }

    /// <summary>The window stays until the game begins, or to answer again while the invitation is open: the inviter waits.</summary>
    async void Accept()
    {
        var sure = Root.Child<Button>("sure");
        (isAccepted, sure.IsEnabled) = (true, false);
        var answer = await GameSvrMgrCommand.GameRuleAnswerRequest(this, true, data.Session);
        isAccepted = answer.Reply is not null;
        sure.IsEnabled = !isAccepted;
        if (answer.Code == (int)ErrorCode.NEC_INVALID_RULE_CONTEXT_ID)
            Close();
    }

    void Refuse()
    {
        data.Refuse();
        Close();
    }

    void RefuseForToday()
    {
        foreach (var key in data.RefusalKeys)
            XmlSetting.Inst.SaveRefuseInvite(key, true);
        Refuse();
    }
}
