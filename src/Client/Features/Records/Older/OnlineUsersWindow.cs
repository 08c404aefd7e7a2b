using Mochuan.Client.Features.Play.UserListRoom;

namespace Mochuan.Client.Features.Records;

/// <summary>Who is in the room that the user entered last, as a window over a page that has no sheet for that.</summary>
public sealed class OnlineUsersWindow : FGUIWindowBaseView
{
    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Grandstand/UserList";

    public static void OnClickOnlineButton() => AppUIManager.Inst.OpenFGUIByWindow(new OnlineUsersWindow());

    protected override void Bind(Template root)
    {
        new UserListRoomPage(root, this).ReqData();
        root.OnClick("CloseButton", Back);
    }
}
