using System.Net;
using System.Net.Sockets;

namespace Mochuan.Tests.Endurance;

/// <summary>Lets seconds pass as fast as the sockets can follow. With plain jumps every reply would be late on a busy machine.</summary>
sealed class SocketPace : IDisposable
{
    const double LongestJump = 1;

    readonly TestClock clock;
    readonly Socket sender = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    readonly Socket receiver;

    public SocketPace(TestClock clock)
    {
        this.clock = clock;
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        sender.Connect(listener.LocalEndpoint);
        receiver = listener.AcceptSocket();
    }

    /// <summary>In two jumps at least: one for a request, one for its reply.</summary>
    public void Pass(double seconds)
    {
        var length = Math.Min(seconds / 2, LongestJump);
        for (var passed = 0.0; passed < seconds; passed += length)
        {
            // A byte takes the way through the pool's threads that the messages sent before it have taken.
            var arrival = receiver.ReceiveAsync(new byte[1]);
            Task.WaitAll(Task.Run(() => sender.Send(new byte[1])), arrival);
            clock.Jump(length);
        }
    }

    public void Dispose()
    {
        sender.Dispose();
        receiver.Dispose();
    }
}
