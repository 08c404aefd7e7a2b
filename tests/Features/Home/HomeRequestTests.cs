using Mochuan.Client.Features.Home;
using Mochuan.Client.Features.Profile;
using Mochuan.Practice.FlyCutter;
using Mochuan.Tests.Ui;

namespace Mochuan.Tests.Features.Home;

public sealed class HomeRequestTests : ClientTests
{
    [AvaloniaFact]
    public void Free_cards_and_diamonds_are_known_without_a_visit_to_their_screens()
    {
        var client = SignIn("青山");
        var (uid, wallet) = (client.Uid, Server.Context.Wallet);
        wallet.Give(uid, Asset.Diamonds, 77, "test");
        client.Restart();
        client.Until(() => client.Screen == SceneType.MainScene);
        client.In(SceneBottomFunctionHandler.TaskClickHandler);
        client.Until(() => client.Screen == SceneType.TaskScene);
        wallet.Give(uid, Stakes.FreeCard, 1, "test");
        client.In(SceneBottomFunctionHandler.MainClickHandler);
        client.Until(() => client.FindAll<Badge>("freeCount").Any(badge => badge.Count == 3));
        client.Click("UserIcon");
        client.Until(() => client.FindAll<TextBlock>("myDiamond").Any(text => text.Text == $"{wallet.Balance(uid, Asset.Diamonds)}"));
    }

    [AvaloniaFact]
    public void A_certified_player_with_few_games_shows_the_counts_of_the_matches()
    {
        var player = new User { uid = 9, occupation = 1, recent = "11", recent_occ = "10", recentwin_occ = 12, recentlose_occ = 8 };
        Assert.True(Open("one").In(() => ProfileResults.Of(player, isFlyCutter: false)) is { RecentGames: 20, RecentWon: 12, RecentLost: 8 });
    }

    [AvaloniaFact]
    public void The_page_asks_for_the_camera_and_seats_a_player_whom_the_older_lobby_has_found()
    {
        var (client, host) = (SignIn("青山"), new RecordingHost());
        client.In(() =>
        {
            NativeUtilsWrapper.Inst.Host = host;
            MainIosModeViewController.Instance!.OpenCamera();
            MainIosModeViewController.Instance.ReportNewPlayerLoginRequest();
            Msgs.Inst.Send(WEventType.ShowPersonInfo, new MsgCGIChessPlayerInfo { uid = 9, grade = 20 });
            Msgs.Inst.Send(WEventType.ShowPersonInfo, new MsgCGIChessPlayerInfo());
        });
        client.Until(() => host.Calls.Contains("GetCameraPremission 113") && client.Shows("无此用户"));
        Assert.Equal(20, client.In(() => PlayerDataMgr.Inst.GetPlayerByViewSeatEx(1).nGrade));
    }
}
