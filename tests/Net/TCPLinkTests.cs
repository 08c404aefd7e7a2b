using System.Net;
using System.Net.Sockets;

namespace Mochuan.Tests.Net;

public sealed class TCPLinkTests
{
    [Fact]
    public async Task What_came_before_a_cut_can_still_be_taken_and_half_a_frame_is_lost()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var socket = TCPLink.ConnectLink("localhost", ((IPEndPoint)listener.LocalEndpoint).Port);
        using (var peer = await listener.AcceptSocketAsync(TestContext.Current.CancellationToken))
        {
            byte[] frames = [.. new NetMessage(1).toBytes()!, .. new NetMessage(2, [9]).toBytes()!, .. new NetMessage(3).toBytes()!];
            peer.Send(frames[..^1]);
        }

        Waiting.Until(() => socket.IsClosed, () => { }, "the end of the connection");
        Assert.True(socket.Take(out var first) && first.msgTypeID == 1);
        Assert.True(socket.Take(out var second) && second.rawProto is [9]);
        Assert.False(socket.Take(out _));
    }
}
