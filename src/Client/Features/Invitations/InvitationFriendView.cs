namespace Mochuan.Client.Features.Invitations;

/// <summary>Invites one friend to any game or, without an invitee, whoever gets the link to fly-cutter Go.</summary>
public sealed class InvitationFriendView(Invitee? invitee) : FGUIWindowBaseView
{
    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://GameModeSelect/InvitationFriendView";

    public static void Show(Invitee? invitee = null) => AppUIManager.Inst.OpenFGUIByWindow(new InvitationFriendView(invitee));

    protected override void Bind(Template root)
    {
        if (invitee is not null)
            root.Say("title", StrUtil.GetStr("邀请{0}对局", invitee.Name));
        root.OnClick("Button_Back", Back);
        _ = new InviteComposer(root.Child<Template>("ShareFriend"), invitee, isFlyCutterOnly: invitee is null);
    }
}
