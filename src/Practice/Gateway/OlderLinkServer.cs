using LegacyQivwq;
using proto;

namespace Mochuan.Practice.Gateway;

/// <summary>The two older servers, for chat and for transit: takes connections and says how many people are online.</summary>
public sealed class OlderLinkServer : FrameListener
{
    readonly List<TCPLink> sockets = [];

    /// <summary>How many people are online.</summary>
    public Func<int> CountPeople { get; set; } = () => 0;

    protected override void Accepted(TCPLink socket) => sockets.Add(socket);

    protected override void OnUpdate()
    {
        foreach (var socket in sockets)
            while (socket.Take(out var frame))
                if (frame.msgTypeID == (int)MsgTypeID.MTID_CS_GET_ALL_PEOPLE_NUMBER)
                    Answer(socket);
        sockets.RemoveAll(socket => socket.IsClosed);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        sockets.ForEach(socket => socket.Dispose());
    }

    void Answer(TCPLink socket)
    {
        var count = new PcAndMobileAllPeopleNum { pc_pnum = 0, mobile_pnum = CountPeople() };
        socket.SendNetMessage(new NetMessage((int)MsgTypeID.MTID_SC_GET_ALL_PEOPLE_NUMBER, NetMessage.EncodeProto(count)));
    }
}
