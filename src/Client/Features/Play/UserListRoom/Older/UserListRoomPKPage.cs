namespace Mochuan.Client.Features.Play.UserListRoom;

/// <summary>The list of watchers as a window of its own.</summary>
public sealed class UserListRoomPKPage : SheetView
{
    const int SecondsBetweenCounts = 10;

    UserListRoomPage page = null!;

    protected override string TemplateAddress => "ui://Grandstand/UserListWindow";

    protected override void BindSheet(Template root)
    {
        var panel = root.Child<Template>("Watchers");
        page = new UserListRoomPage(panel, this);
        panel.OnClick("CloseButton", Back);
        page.ReqData();
        Repeat(0, SecondsBetweenCounts, ResponseUserCount);
    }

    async void ResponseUserCount()
    {
        if (await Controller.Inst.RequestUserCount(this) is { Reply: { } count })
            page.DelOnResponseUserCount(count.total_user_cnt ?? 0, count.history_ob_user_cnt ?? 0);
    }
}
