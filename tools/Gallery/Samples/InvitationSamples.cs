using Mochuan.Client.App;
using Mochuan.Client.Features.Invitations;

namespace Mochuan.Gallery;

static class InvitationSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["invite-friend"] = () => InvitationFriendView.Show(new Invitee(1, "松间明月", 86)),
        ["invite-fly-cutter"] = () => InvitationFriendView.Show(),
        ["invite-alert"] = () => AppUIManager.Inst.OpenFGUIByWindow(
            new AlertForInvite(new(1, new InviteRule { MyStoneColor = InviteColor.White, currangzi = 3 }, Say.Of("松间明月(3段)", "Matsukaze (3 dan)"), [1]))),
        ["invite-wait"] = () => AppUIManager.Inst.CreatSceneUI(SceneType.MatchingScene),
    };
}
