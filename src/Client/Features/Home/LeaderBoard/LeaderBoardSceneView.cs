using Avalonia.Controls;
using UserActionStatisticsSvr;

namespace Mochuan.Client.Features.Home;

/// <summary>The popularity leaderboard: three players on a podium, the others below.</summary>
public sealed class LeaderBoardSceneView(Template _mainView) : Component
{
    static readonly string[] places = ["First", "Second", "Third"];

    /// <summary>Shows the cached list until the new one arrives.</summary>
    public async void Refresh()
    {
        var data = LeaderBoardDataManager.Inst;
        Show(data.leaderBoardItemList);
        Show(await data.GetLeaderBoardDataReq().For(this));
    }

    void Show(IReadOnlyList<LeaderBoardItemInfo> players)
    {
        _mainView.Child<Border>("podium").IsVisible = players.Count > 0;
        foreach (var (index, place) in places.Index())
        {
            _mainView.Child<Button>(place + "InfoBtn").IsVisible = index < players.Count;
            if (index >= players.Count)
                continue;
            ShowPlayer(players[index], place + "Avatar", place + "NickName", place + "Grade", place + "Popular", place + "Icon", _mainView);
            _mainView.OnClick(place + "InfoBtn", () => ShowProfile(players[index].uid));
        }
        _mainView.Child<ItemsControl>("LeaderBoardList").ShowRows(players.Index().Skip(places.Length), "ui://MainPage/LeaderBoardRow", ShowRow);
    }

    static void ShowRow(Template row, (int Index, LeaderBoardItemInfo Player) entry)
    {
        row.Child<TextBlock>("Num").Text = $"{entry.Index + 1:00}";
        ShowPlayer(entry.Player, "LeaderBoardListAvatar", "NickName", "Grade", "PopularValue", "icon", row);
        row.OnClick("Button", () => ShowProfile(entry.Player.uid));
    }

    static void ShowPlayer(LeaderBoardItemInfo player, string avatar, string name, string grade, string popularity, string badge, Template place)
    {
        ImageLoader.SetAsyncImage(player.avatar_url, place.Child<Picture>(avatar));
        place.Child<TextBlock>(name).Text = player.nickname;
        place.Child<TextBlock>(grade).Text = UIHelper.GetGradeString(player.grade);
        place.Child<TextBlock>(popularity).Text = StringHelper.FormatMoneyWithSuffix(player.popularity);
        UserInfoHelp.ApplyPlayerAuth(place.Child<Picture>(badge), GlobalResManager.GetFguiAttestationSP(player.occupation));
    }

    static void ShowProfile(long uid)
    {
        GlobalView.Inst.StartHttpReport(UActionType11.View_Other_Info_By_LeaderBoard);
        UserInfoData.Inst.ShowUserInfoPanel(uid);
    }
}
