using System.Buffers;
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Net.Sockets;
using Queues = System.Threading.Channels;

namespace Mochuan.Rules;

/// <summary>A TCP connection that carries frames both ways on pool threads; its owner takes the received ones when it likes.</summary>
public sealed class TCPLink : IDisposable
{
    /// <summary>Frames that wait go out together, up to about so many bytes at a time.</summary>
    const int BatchSize = 8192;

    /// <summary>A name server may take longer than one attempt is given: its answer waits here for the next one.</summary>
    static readonly ConcurrentDictionary<string, Task<IPAddress[]>> Lookups = new(StringComparer.Ordinal);

    readonly Socket socket;
    readonly ConcurrentQueue<NetMessage> received = new();
    readonly Queues.Channel<byte[]> outgoing = Queues.Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    readonly Action? arrived;
    volatile bool isConnected, isClosed;

    TCPLink(Socket socket, Func<TCPLink, Task> connect, Action? arrived)
    {
        (this.socket, this.arrived) = (socket, arrived);
        socket.NoDelay = true;
        Task.Run(() => Run(connect)).Forget();
    }

    /// <summary>Starts to connect to a host, given as a name or as an IPv4 address.</summary>
    /// <param name="arrived">Called on a pool thread when there may be frames to take.</param>
    public static TCPLink ConnectLink(string host, int port, Action? arrived = null) =>
        new(new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp), link => link.Connect(host, port), arrived);

    /// <summary>Takes over a connection that a listener accepted.</summary>
    public static TCPLink Accepted(Socket socket, Action? arrived = null) => new(socket, _ => Task.CompletedTask, arrived);

    public bool IsConnected => isConnected && !isClosed;

    /// <summary>Read this before taking frames: those received before the end can still be taken after it.</summary>
    public bool IsClosed => isClosed;

    /// <summary>Takes the next received frame, in the order of arrival.</summary>
    public bool Take([NotNullWhen(true)] out NetMessage? message) => received.TryDequeue(out message);

    /// <summary>A frame waits for a connection that is on its way, and is lost on one that has ended.</summary>
    public void SendNetMessage(NetMessage message) => SendBytes(message.toBytes() ?? []);

    public void SendBytes(byte[] bytes) => outgoing.Writer.TryWrite(bytes);

    /// <summary>Shuts down sending once the queue is written; the peer then closes the connection.</summary>
    public void CloseAfterSending() => outgoing.Writer.TryComplete();

    public void Dispose()
    {
        isClosed = true;
        outgoing.Writer.TryComplete();
        socket.Dispose();
    }

    async Task Connect(string host, int port)
    {
        var lookup = Lookups.GetOrAdd(host, name => Dns.GetHostAddressesAsync(name, AddressFamily.InterNetwork));
        await Task.WhenAny(lookup);
        if (!isClosed)
            Lookups.TryRemove(new(host, lookup));
        await socket.ConnectAsync(await lookup, port);
    }

    async Task Run(Func<TCPLink, Task> connect)
    {
        try
        {
            await connect(this);
            isConnected = true;
            SendQueued().Forget();
            var decoder = new NetMessageDecoder();
            while (await socket.ReceiveAsync(decoder.Room()) is > 0 and var count)
            {
                decoder.Written(count);
                while (decoder.Read(out var message))
                    received.Enqueue(message);
                arrived?.Invoke();
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException or ArgumentException)
        {
            if (!isClosed)
                Log.Info($"A connection ended: {error.Message}");
        }
        finally
        {
            Dispose();
        }
    }

    async Task SendQueued()
    {
        try
        {
            await using var stream = new NetworkStream(socket);
            var batch = new ArrayBufferWriter<byte>();
            while (await outgoing.Reader.WaitToReadAsync())
            {
                while (batch.WrittenCount < BatchSize && outgoing.Reader.TryRead(out var bytes))
                    batch.Write(bytes);
                await stream.WriteAsync(batch.WrittenMemory);
                batch.ResetWrittenCount();
            }
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception error) when (error is IOException or SocketException or ObjectDisposedException)
        {
            // The receive loop ends the link, after it has read what the peer still sent.
            outgoing.Writer.TryComplete();
        }
    }
}
