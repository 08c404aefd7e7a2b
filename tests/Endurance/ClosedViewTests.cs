using Avalonia.Input;
using static Mochuan.Client.Ui.UI_FSceneBottom;

namespace Mochuan.Tests.Endurance;

/// <summary>What samples cannot show: views that have had real clicks, the focus and a service's replies.</summary>
[Collection(typeof(Alone))]
public sealed class ClosedViewTests : ClientTests
{
    const int MostAttempts = 10;

    [AvaloniaFact]
    public void Views_that_were_used_are_collected()
    {
        var (client, views) = (SignIn("青山"), new ViewWatch());
        client.In(views.Listen);
        int[] tabs = [RecordsTab, AiTab, LADTab, ShopTab, TaskTab, HomeTab];
        foreach (var tab in tabs)
        {
            client.In(() => AppUIManager.Inst.ClearAddPanel());
            client.Click($"tab{tab}");
            client.Press(PhysicalKey.Tab);
        }
        client.In(() => AppUIManager.Inst.OpenFGUIByWindow(new WindowManger.WindowInfo("?", WindowManger.DialogType.OK, () => { })));
        client.Click("sure");
        Clock.Jump(1);

        Assert.Equal(SceneType.MainScene, client.Screen);
        Assert.InRange(views.Seen.Count, tabs.Length, int.MaxValue);
        // Replies that are still on their way may hold a view for a moment.
        var survivors = views.Survivors(client, Clock);
        for (var attempt = 1; attempt < MostAttempts && survivors.Count > 0; attempt++)
            survivors = views.Survivors(client, Clock);
        Assert.True(survivors.Count == 0, string.Join('\n', survivors));
    }
}
