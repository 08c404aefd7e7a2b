/*
 * Fills and switches the sheet that sets both players' records side by side. The constructor finds
 * the sheet and its page switches once; opening and closing only turn a page, so the contents stay
 * as last filled. Names, hiding and records are set by separate calls that don't depend on each
 * other's order.
 */
using user_info_panel_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>The sheet that compares the two players: their last games, and those against each other.</summary>
public sealed class QivGameHistoryInfoView
{
    readonly Template panel;
    readonly Pages isShowHistoryInfo, hideUser;

    public QivGameHistoryInfoView(Template screen)
    {
        panel = screen.Child<Template>("HistoryInfo");
        isShowHistoryInfo = screen.Pages("IsShowHistoryInfo");
        hideUser = panel.Pages("hideUser");
        panel.OnClick("back", Close);
    }

    public void Open() => isShowHistoryInfo.Page = 1;

    public void Close() => isShowHistoryInfo.Page = 0;

    public void SetUserInfoHide(bool isOpponentHidden) => hideUser.Page = isOpponentHidden ? 0 : 1;

    public void SetNames(string left, string right)
    {
        panel.Say("leftName", left);
        panel.Say("rightName", right);
    }

    public void SetShowHistoryInfo(GetHistoryGameRecordResponse history, StoneColor ownColor)
    {
        // Without both players' records nothing is touched, and the sheet keeps what it showed
        // before.
        if (history is not { white_info: { } white, black_info: { } black })
            return;
        // The user's own record stands on the left. A watcher, who has no colour, gets white
        // there, as SideOf in the controller also has it.
        var isBlack = ownColor == StoneColor.SC_BLACK;
        ShowPlayer("left", isBlack ? black : white);
        ShowPlayer("right", isBlack ? white : black);
        panel.Child<Stone>("leftclor").Color = isBlack ? 1 : 2;
        panel.Child<Stone>("rightColor").Color = isBlack ? 2 : 1;
        panel.Child<TextBlock>("noGames").IsVisible = history.match_info.Count == 0;
        panel.Child<ItemsControl>("chessList").ItemsSource = history.match_info.ConvertAll(game => new HistoryRow(game));
    }

    /// <summary>
    /// The side is the first part of the control's name: "left" and "RecentRecord" give
    /// "leftRecentRecord".
    /// </summary>
    void ShowPlayer(string side, HistoryGameRecord record)
    {
        Say("RecentRecord", StrUtil.GetStr("{0}胜{1}败", record.recent_win ?? 0, record.recent_lost ?? 0));
        Say("HistoryRecord", StrUtil.GetStr("{0}胜", record.mutual_win ?? 0));

        void Say(string what, string text) => panel.Say(side + what, text);
    }
}
