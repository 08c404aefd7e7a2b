using Avalonia.Input;
using Mochuan.Client.Features.Chat;
using Mochuan.Client.Login;

namespace Mochuan.Tests.Login;

public sealed class LogoutTests : ClientTests
{
    [AvaloniaFact]
    public void A_guest_is_asked_before_his_account_goes()
    {
        var client = OpenAsGuest("one");
        client.In(LogOutView.Begin);
        client.Until(() => client.Shows("确定注销账号吗"));
        client.Press(PhysicalKey.Escape);
        client.Until(() => !client.Shows("确定注销账号吗"));
        client.In(LogOutView.Begin);
        client.Until(() => client.FindAll<Button>("sure").Any());
        Assert.Equal(0, Deletions());
        client.Click("sure");
        client.Until(() => QLoginView.instance is not null);
        Assert.Equal(1, Deletions());

        long Deletions() => Server.Context.Database.Number($"SELECT count(*) FROM deletions");
    }

    [AvaloniaFact]
    public void A_second_user_sees_nothing_of_the_first()
    {
        var client = OpenAsGuest("one");
        client.Until(() => UserInfoData.Inst.Self.qivMoney > 0);
        var (first, isLate) = (client.Uid, false);
        var (record, banners) = client.In(() =>
        {
            UserInfoData.Inst.Self.member_type = 1;
            IOSChatHallController.Inst.SettleHallDetailInfoData(ChatInfo.OfSystem("secret"));
            Assert.NotEmpty(IOSChatHallController.Inst.Lines);
            PlayerMgr.Inst.SetGameUserInfo([new() { uid = first }]);
            GameData.Inst.game_no = 3;
            (AppData.Inst.FiledId, AppData.Inst.ThisVersionInReview) = (105, true);
            PlayerMgr.Inst.Delay(0.1, () => isLate = true);
            var underWay = (UserInfoData.Inst.RequestUpdateSelfInfo(), MainPageService.Inst.FetchBannerListRequest(PlayerMgr.Inst));
            QLoginController.Inst.LogOut();
            return underWay;
        });
        Assert.Equal((0u, 0, ""), client.In(() => (UserInfoData.Inst.Self.uid, UserInfoData.Inst.Self.member_type, CorvinCommon.Inst.Sign)));
        Assert.True(client.In(() => AppData.Inst.ThisVersionInReview));

        client.LogIn("青山");
        client.Until(() => client.Screen == SceneType.MainScene && UserInfoData.Inst.Self.qivMoney > 0);
        client.World.Step(10);
        client.In(() =>
        {
            Assert.NotEqual(first, UserInfoData.Inst.Self.uid);
            Assert.Empty(IOSChatHallController.Inst.Lines);
            Assert.Empty(PlayerMgr.Inst.game_users);
            Assert.Equal((0, 0), (GameData.Inst.game_no, AppData.Inst.FiledId));
        });
        Assert.False(isLate || record.IsCompleted || banners.IsCompleted);
    }
}
