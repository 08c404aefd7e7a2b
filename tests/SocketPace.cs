using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Mochuan.Tests;

/// <summary>Tells whether the sockets keep up with the tests' clocks. On a busy machine their threads may get no turn for seconds.</summary>
/// <remarks>A byte takes the way through the pool's threads that the messages sent before it have taken.</remarks>
static class SocketPace
{
    static readonly TimeSpan Usual = TimeSpan.FromSeconds(World.FrameSeconds);

    static readonly Socket Sender = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    static readonly Socket Receiver = Connect();
    static readonly Lock Turn = new();

    static Task arrival = Task.CompletedTask;
    static long sentAt;

    public static bool IsBehind
    {
        get
        {
            lock (Turn)
            {
                if (arrival.IsCompleted)
                    Send();
                return Stopwatch.GetElapsedTime(sentAt) > Usual;
            }
        }
    }

    /// <summary>Waits until what was sent before has arrived.</summary>
    public static void CatchUp()
    {
        lock (Turn)
        {
            arrival.Wait();
            Send();
            arrival.Wait();
        }
    }

    static void Send()
    {
        sentAt = Stopwatch.GetTimestamp();
        arrival = Task.Run(async () =>
        {
            await Sender.SendAsync(new byte[1]);
            await Receiver.ReceiveAsync(new byte[1]);
        });
    }

    static Socket Connect()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        Sender.Connect(listener.LocalEndpoint);
        return listener.AcceptSocket();
    }
}
