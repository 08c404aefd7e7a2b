using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Net.Sockets;
using System.Threading.Channels;

namespace Mochuan.Client.Net;

/// <summary>A TCP connection that carries frames both ways on pool threads; its owner takes the received ones when it likes.</summary>
public sealed class FrameSocket : IDisposable
{
    readonly Socket socket;
    readonly ConcurrentQueue<NetMessage> received = new();
    readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    volatile bool isConnected, isClosed;

    FrameSocket(Socket socket, Func<ValueTask> connect)
    {
        this.socket = socket;
        Task.Run(() => Receive(connect));
    }

    /// <summary>Starts to connect to a host, given as a name or as an address.</summary>
    public static FrameSocket Connect(string host, int port)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        return new FrameSocket(socket, () => new ValueTask(socket.ConnectAsync(host, port)));
    }

    /// <summary>Takes over a connection that a listener accepted.</summary>
    public static FrameSocket Accepted(Socket socket)
    {
        socket.NoDelay = true;
        return new FrameSocket(socket, () => ValueTask.CompletedTask);
    }

    public bool IsConnected => isConnected && !isClosed;

    /// <summary>Read it before the last frames are taken: what came ahead of the end can still be taken after it.</summary>
    public bool IsClosed => isClosed;

    /// <summary>Takes the next received frame, in the order of arrival.</summary>
    public bool Take([NotNullWhen(true)] out NetMessage? message) => received.TryDequeue(out message);

    public void Send(NetMessage message)
    {
        if (message.toBytes() is { } bytes)
            outgoing.Writer.TryWrite(bytes);
    }

    /// <summary>Ends the connection when everything handed to <see cref="Send"/> is on its way; the peer closes it then.</summary>
    public void CloseAfterSending() => outgoing.Writer.TryComplete();

    public void Dispose()
    {
        isClosed = true;
        outgoing.Writer.TryComplete();
        socket.Dispose();
    }

    async Task Receive(Func<ValueTask> connect)
    {
        try
        {
            await connect();
            isConnected = true;
            _ = SendQueued();
            var decoder = new NetMessageDecoder();
            while (await socket.ReceiveAsync(decoder.Room()) is > 0 and var count)
            {
                decoder.Written(count);
                while (decoder.Read(out var message))
                    received.Enqueue(message);
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            Fail(error);
        }
        Dispose();
    }

    async Task SendQueued()
    {
        try
        {
            await using var stream = new NetworkStream(socket);
            await foreach (var bytes in outgoing.Reader.ReadAllAsync())
                await stream.WriteAsync(bytes);
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception error) when (error is IOException or SocketException or ObjectDisposedException)
        {
            Fail(error);
        }
    }

    void Fail(Exception error)
    {
        if (!isClosed)
            LegacyQivwq.Log.Info($"A connection ended: {error.Message}");
        Dispose();
    }
}
