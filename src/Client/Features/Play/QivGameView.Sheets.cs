using Avalonia.Controls;
using Mochuan.Client.Features.Play.UserListRoom;
using user_info_panel_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>The sheets that cover the chat while they are open: who watches, and what the players have played before.</summary>
public sealed partial class QivGameView
{
    UserListRoomPage userList = null!;
    QivGameHistoryInfoView history = null!;

    public void ShowOnLine(int count, int historyCount)
    {
        Root.Say("title", count.ToString());
        userList.ShowCount(count, historyCount);
    }

    public void SetUserListStatus() => userList.OnCloseButtonClick();

    public void SetShowHistoryInfo(GetHistoryGameRecordResponse reply) =>
        history.SetShowHistoryInfo(reply, Root.Child<TextBlock>("LeftUserName").Text ?? "", Root.Child<TextBlock>("RightUserName").Text ?? "", ownColor);

    void BindSheets(Template root)
    {
        userList = new UserListRoomPage(root.Child<Template>("UserList"));
        history = new QivGameHistoryInfoView(root);
        root.OnClick("OnlineButton", userList.ReqData);
        root.OnClick("HistoryBtn", history.Open);
    }

    void CloseSheets()
    {
        userList.OnCloseButtonClick();
        history.Close();
    }
}
