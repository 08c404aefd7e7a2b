using Mochuan.Client.Net;
using Mochuan.Practice.Gateway;

namespace Mochuan.Tests.Net;

/// <summary>A server that keeps every frame and says only what the test tells it to.</summary>
sealed class ScriptedServer : FrameListener
{
    public List<NetMessage> Frames { get; } = [];

    /// <summary>The latest connection.</summary>
    public TCPLink? Client { get; private set; }

    protected override void Accepted(TCPLink socket)
    {
        Client?.Dispose();
        Client = socket;
    }

    protected override void OnUpdate()
    {
        while (Client?.Take(out var frame) == true)
            Frames.Add(frame);
    }
}
