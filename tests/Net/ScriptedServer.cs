using LegacyQivwq;
using Mochuan.Practice.Gateway;
using proto;

namespace Mochuan.Tests.Net;

/// <summary>A server that keeps every frame and says only what the test tells it to.</summary>
sealed class ScriptedServer : FrameListener
{
    public List<NetMessage> Frames { get; } = [];

    /// <summary>The latest connection.</summary>
    public TCPLink? Client { get; private set; }

    /// <summary>What has come in the envelopes of the transit server.</summary>
    public IEnumerable<(MsgTypeID Id, byte[] Body)> Letters => Envelopes
        // A request that is sent again has the same number.
        .Index().DistinctBy(letter => letter.Item.socketid ?? -letter.Index)
        .Select(letter => ((MsgTypeID)letter.Item.main_buffer.msgid!, letter.Item.main_buffer.protocol));

    IEnumerable<TransitProtocol> Envelopes => Frames
        .Where(frame => frame.msgTypeID == (int)MsgTypeID.MTID_CS_TRANSITSERVER_PACKET)
        .Select(frame => NetMessage.DecodeProto<TransitProtocol>(frame.rawProto)!);

    /// <summary>Sends a message in such an envelope.</summary>
    /// <param name="answered">The request whose number the answer gives back.</param>
    public void SendLetter(MsgTypeID id, byte[] body, MsgTypeID? answered = null) => Client!.SendNetMessage(new NetMessage(
        (int)MsgTypeID.MTID_SC_SEND_TO_TRANSIT_CLIENT,
        NetMessage.EncodeProto(new TransitProtocol
        {
            socketid = Envelopes.LastOrDefault(letter => letter.main_buffer.msgid == (int?)answered)?.socketid,
            main_buffer = new() { msgid = (int)id, protocol = body },
        })));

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
