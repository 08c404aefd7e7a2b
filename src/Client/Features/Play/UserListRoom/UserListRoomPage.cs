namespace Mochuan.Client.Features.Play.UserListRoom;

/// <summary>The list of watchers, a sheet inside the screens of games.</summary>
public sealed class UserListRoomPage
{
    readonly Template panel;
    readonly Component screen;
    readonly ListNotice notice;

    public UserListRoomPage(Template panel, Component screen)
    {
        (this.panel, this.screen, notice) = (panel, screen, panel.Child<ListNotice>("notice"));
        notice.Retry += ReqData;
        panel.OnClick("CloseButton", OnCloseButtonClick);
        panel.Child<ItemsControl>("UserList").ContainerPrepared += (_, e) =>
        {
            // A row is used again for other watchers.
            if (e.Container is { Focusable: false } row)
                row.OnPress(() => RoomProfiles.Open((row.DataContext as UserListRoominfo)?.Uid));
        };
    }

    public async void ReqData()
    {
        panel.IsVisible = true;
        if (await Controller.Inst.RequestUserListRoom(screen).In(notice) is not { } reply)
            return;
        // A watcher of the user's own game may be the opponent, who is still anonymous.
        var users = reply.user_list.Where(user => !RoomProfiles.IsHidden(user.uid ?? 0));
        var isFlyCutter = QivGameController.Instance is null ? LiveInfo.IsFlycut : QivGameController.IsFlyCutter;
        var rows = users.Select(user => new UserListRoominfo(user, isFlyCutter)).ToList();
        panel.Child<ItemsControl>("UserList").ItemsSource = rows;
        notice.ShowCount(rows.Count);
    }

    /// <param name="historyCount">Everybody who has looked in so far; 0 where nobody counts them.</param>
    public void DelOnResponseUserCount(int count, int historyCount) =>
        panel.Say("OnLineNumber", StrUtil.GetStr("{0}人在看", count)
            + (historyCount > 0 ? "  " + StrUtil.GetStr("{0}人关注本局", historyCount) : ""));

    public void OnCloseButtonClick()
    {
        panel.IsVisible = false;
        panel.Child<ItemsControl>("UserList").ItemsSource = null;
    }
}
