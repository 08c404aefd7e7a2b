using Avalonia.Input;
using Avalonia.VisualTree;
using Mochuan.Client.Features.Tasks;
using Mochuan.Practice.Tasks;

namespace Mochuan.Tests.Features.Tasks;

public sealed class StakeTaskTests : ClientTests
{
    [AvaloniaFact]
    public void A_stake_task_counts_coins_and_leads_to_a_running_game_of_its_kind()
    {
        Server.World.Now = Server.Context.Exhibitions.After(Server.Context.Now, TimeSpan.FromDays(1))
            .First(next => next.Game.BoardSize == 19).Begins.ToOffset(Server.World.Now.Offset);
        var client = SignIn("青山");
        var uid = client.Uid;
        Server.Context.Deeds.Add(uid, Deed.StakedCoins, 4000);
        client.Click("tab5");
        client.Until(() => client.Shows("支持墨币总额 (4000/"));
        var title = client.FindAll<TextBlock>("title").Single(title => title.Text?.StartsWith("支持墨币总额", StringComparison.Ordinal) == true);
        client.Click(title.FindAncestorOfType<Template>()!.Child<Button>("button"));
        client.Until(() => client.Screen == SceneType.GrandstandScene);
        Assert.True(Server.Context.Broadcasts.WatchedBy(uid)!.Summarize() is { Outcome: null, Moves: <= 50, Rule.additional_rule: 0 });
    }

    [AvaloniaFact]
    public void A_rebate_that_is_offered_is_paid_as_soon_as_the_pass_is_bought()
    {
        var client = SignIn("青山");
        var uid = client.Uid;
        Server.Context.Counters.Add(uid, "votes.rebate", 500);
        client.In(() => PermitController.ShowPermitView(PermitView.TasksTab));
        client.Until(() => client.Shows("开通通行证可返还") && client.Shows("+500"));
        client.Click("confirmBtn");
        client.Press(PhysicalKey.Escape);
        Assert.True(client.Shows("开通通行证可返还"));
        client.Click("confirmBtn");
        client.Click("OkButton");
        client.Until(() => client.FindAll<Button>("kitSucceed").Any());
        client.Click("kitSucceed");
        client.Until(() => client.Shows("通行证返还") && !client.Shows("开通通行证可返还"));
        Assert.Equal(10_500, Server.Context.Wallet.Balance(uid, Asset.Coins));
    }
}
