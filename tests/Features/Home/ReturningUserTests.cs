using Mochuan.Client.Features.Live;
using Mochuan.Client.Features.Shop;

namespace Mochuan.Tests.Features.Home;

public sealed class ReturningUserTests : ClientTests
{
    [AvaloniaFact]
    public void Whoever_comes_back_on_another_day_gets_a_membership_and_learns_before_the_shop_that_no_payment_is_real()
    {
        Register("青山");
        Service.PassDays(1.5);
        var client = SignIn("青山");
        client.Until(() => client.Shows("7天"));
        client.Click("SmileButton");
        client.World.Step(80);
        Assert.False(client.Shows("首充礼包"));
        Assert.True(Server.Context.Memberships.Has(client.Uid, MemberTier.Gold));

        client.In(() => client.World.Preferences.SetText(LanguageLoader.Preference, $"{UILanguage.English:D}"));
        client.In(() => ShopHelp.OpenShop(0));
        client.Until(() => client.FindAll<Button>("ConfirmButton").Any());
        Assert.False(client.Find<Button>("ConfirmButton").IsEnabled);
        Clock.Jump(1.5);
        Clock.Jump(1.5);
        client.Until(() => client.Find<Button>("ConfirmButton").IsEnabled);
        client.Until(() => client.Find<Picture>("MainImg").Bounds.Height > 0);
        client.Click("ConfirmButton");
        client.Until(() => Server.Context.Counters.Total(client.Uid, "prompts.payments") == 1);
    }

    [AvaloniaFact]
    public void A_live_room_announces_a_great_supporter_shows_an_advert_once_a_day_and_leads_to_todays_fan_shop()
    {
        const string FanShop = "LiveFanShop.ChessboardIcon";
        var client = SignIn("青山");
        // The service had another address when it was asked last.
        client.In(() => client.World.Preferences.SetText(
            FanShop, $$"""{"visible":1,"app_webpage_url":"http://127.0.0.1:9/fanShop","fetched_at":{{UtilityTools.GetUTCTimeStampSecond()}}}"""));
        Service.PassDays(1.5);
        Server.Context.Wallet.TryTake(client.Uid, Asset.Coins, 5000, "支持");
        Server.World.Now = Server.Context.Exhibitions.At(Server.Context.Now).First().Begins.AddSeconds(19);
        client.In(() => BroadcastCommand.Inst.JumpToLive(Server.Context.Broadcasts.House.First().Key));
        client.Until(() => client.Screen == SceneType.GrandstandScene);
        client.Until(() => client.Shows("私人专机"));
        client.Until(() => client.In(() => client.World.Preferences.GetText(FanShop)).Contains(Server.Context.Web.Address, StringComparison.Ordinal));
        Service.Pass(61);
        client.Until(() => client.Shows("秒后自动关闭"));
    }
}
