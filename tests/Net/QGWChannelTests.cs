using Mochuan.Client.Net;
using Mochuan.Runtime;

namespace Mochuan.Tests.Net;

public sealed class QGWChannelTests
{
    [Fact]
    public void Attempts_at_a_gateway_that_refuses_take_longer_and_longer()
    {
        using var service = new ServiceOnThisMachine();
        service.SignIn(7);
        var (channel, seconds, ends) = (new QGWChannel(), 0.0, new List<double>());
        channel.OnChannelStatusChanged += _ =>
        {
            ends.Add(Math.Round(seconds));
            channel.InitChannel("", 0);
        };
        channel.InitChannel("", 0);
        for (; ends.Count < 4; seconds += World.FrameSeconds)
            channel.Update(World.FrameSeconds);
        Assert.Equal([1, 3, 6, 10], ends);
    }
}
