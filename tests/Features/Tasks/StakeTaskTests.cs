using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using Mochuan.Client.App;
using Mochuan.Client.Ui;
using Mochuan.Practice.Tasks;

namespace Mochuan.Tests.Features.Tasks;

public sealed class StakeTaskTests : ClientTests
{
    [AvaloniaFact]
    public void A_stake_task_counts_coins_and_leads_to_a_running_game_of_its_kind()
    {
        var client = SignIn("青山");
        var uid = client.In(() => UserInfoData.Inst.Self.uid);
        Server.Context.Deeds.Add(uid, Deed.StakedCoins, 4000);
        client.Click("tab5");
        client.Until(() => client.Shows("支持墨币总额 (4000/"));
        var title = client.FindAll<TextBlock>("title").Single(title => title.Text?.StartsWith("支持墨币总额", StringComparison.Ordinal) == true);
        client.Click(title.FindAncestorOfType<Template>()!.Child<Button>("button"));
        client.Until(() => client.Screen == SceneType.GrandstandScene);
        Assert.True(Server.Context.Broadcasts.WatchedBy(uid)!.Summarize() is { Outcome: null, Rule.additional_rule: 0 });
    }
}
