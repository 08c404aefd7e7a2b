using Mochuan.Client.Features.Play.UserListRoom;
using user_info_panel_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>The sheets that cover the chat while they are open: the judgement, who watches, and what the players have played before.</summary>
public sealed partial class QivGameView
{
    UserListRoomPage userList = null!;
    QivGameHistoryInfoView history = null!;
    Control[] sheets = [], lowSheets = [];

    bool IsSheetOpen => sheets.Concat(lowSheets).Any(sheet => sheet.IsVisible);

    /// <param name="historyCount">Everybody who has looked in so far; 0 where nobody counts them.</param>
    public void ShowOnLine(int count, int historyCount)
    {
        Root.Say("title", count.ToString());
        userList.DelOnResponseUserCount(count, historyCount);
    }

    /// <summary>Closes the list of watchers.</summary>
    public void SetUserListStatus() => userList.OnCloseButtonClick();

    public void SetShowHistoryInfo(GetHistoryGameRecordResponse reply) => history.SetShowHistoryInfo(reply, ownColor);

    void BindSheets(Template root)
    {
        userList = new UserListRoomPage(root.Child<Template>("UserList"), this);
        history = new QivGameHistoryInfoView(root);
        root.OnClick("OnlineButton", () => Toggle("UserList", () => userList.ReqData()));
        root.OnClick("HistoryBtn", () => Toggle("HistoryInfo", history.Open));

        // The menu marks the chat as open only while nothing covers it.
        var menuTab = root.Pages("MenuTab");
        sheets = [.. new[] { "JudgeForm", "UserList", "HistoryInfo" }.Select(root.Child<Template>)];
        lowSheets = [.. new[] { "Skin", "MagicFaceCom" }.Select(root.Child<Template>)];
        foreach (var sheet in sheets.Concat(lowSheets))
            sheet.PropertyChanged += (_, e) =>
            {
                if (e.Property == Avalonia.Visual.IsVisibleProperty)
                    menuTab.Page = sheets.Any(sheet => sheet.IsVisible) ? 1 : IsSheetOpen ? 2 : 0;
            };
    }

    /// <summary>One sheet is open at a time; the button that has opened it closes it too.</summary>
    void Toggle(string sheet, Action open)
    {
        var wasOpen = Root.Child<Template>(sheet).IsVisible;
        CloseSheets();
        if (wasOpen)
            return;
        // A low sheet would lie over half of it.
        if (lowSheets.Any(low => low.Name == sheet))
            Analysis.Close();
        open();
    }

    void CloseSheets()
    {
        controller.HideTrendView();
        CloseLists();
    }

    void CloseLists()
    {
        userList.OnCloseButtonClick();
        history.Close();
        Root.Child<Template>("Skin").IsVisible = Root.Child<Template>("MagicFaceCom").IsVisible = false;
    }
}
