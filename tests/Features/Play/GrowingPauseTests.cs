using Mochuan.Client.Features.Play;

namespace Mochuan.Tests.Features.Play;

public sealed class GrowingPauseTests
{
    [Fact]
    public void A_server_in_trouble_is_asked_more_and_more_seldom_and_after_a_quiet_time_at_once()
    {
        using var client = new TestWorld();
        List<double> asked = [];
        var pause = new GrowingPause(() => asked.Add(Math.Round(client.World.Time)));

        // Every heartbeat of a room says again that something is wrong.
        for (var heartbeat = 0; heartbeat < 100; heartbeat++)
        {
            pause.Ask();
            client.World.Step(30);
        }
        Assert.Equal([0, 1, 3, 7, 15, 31, 61], asked);

        client.World.Step(40 * 120);
        pause.Ask();
        Assert.Equal(8 + 1, asked.Count);
    }
}
