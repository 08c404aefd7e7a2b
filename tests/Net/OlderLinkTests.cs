/*
 * Runs the client's chat and transit links against a service inside the test process. Requests go
 * out through the client's singletons, and service.Until waits for the replies to show up in lists
 * that callbacks fill. For the transit link, the nested TransitServer stands at the other end,
 * records each request id and echoes the body.
 */
using LegacyQivwq;
using Mochuan.Client.App;
using Mochuan.Client.Net;
using Mochuan.Practice.Gateway;
using proto;

namespace Mochuan.Tests.Net;

public sealed class OlderLinkTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test, so each gets its own service,
    /// disposed of afterwards.
    /// </summary>
    readonly ServiceOnThisMachine service = new();

    public void Dispose() => service.Dispose();

    [Fact]
    public void The_chat_link_says_how_many_people_are_online_also_after_it_was_lost()
    {
        service.Older.CountPeople = () => 42;
        service.SignIn(7);
        var counts = new List<object>();
        Msgs.Inst.Reg(eEventType.NEW_HALL_ALL_PEOPLE_NUM_NETWORK_RSP, data => counts.Add(data[0]));

        NetworkManager.Inst.StartConnectPCChatServer();
        NetCommandsFactory.Inst.MiscCommands.RequestGetAllPeopleNumber();
        service.Until(() => counts.Count == 1);

        // No second StartConnectPCChatServer follows, so the next count can only arrive if the
        // link comes back by itself.
        NetworkManager.Inst.ExitPCChatServer(willReconnect: true);
        service.Pass(1.1);
        NetCommandsFactory.Inst.MiscCommands.RequestGetAllPeopleNumber();
        service.Until(() => counts.Count == 2);
        Assert.Equal([42, 42], counts);
    }

    [Fact]
    public void A_transit_request_travels_in_an_envelope_and_its_reply_reaches_all_who_wait()
    {
        TransitServer transit;
        using (service.Gateway.World.Enter())
            transit = service.Gateway.Object.Add<TransitServer>();
        // The transit port is known only once the listener has been added, and the client must be
        // told it before it connects.
        service.TellAddress(service.Gateway.Port, transit.Port);
        service.SignIn(7);
        NetworkManager.Inst.StartConnectTransitServer();
        // The client sends one request of its own on connecting, the MTID_CS_LOGIN_BEFORE_BET
        // checked at the end.
        service.Until(() => transit.LogicalIds.Count == 1);

        var heard = new List<byte[]>();
        LegacyTCPService.Inst.Request(MsgTypeID.MTID_CS_GETCONFIG, MsgTypeID.MTID_SC_GETCONFIG, Numbered(5), heard.Add);
        service.Until(() => heard.Count == 1);
        var call = LegacyTCPService.Inst.TransitCall(MsgTypeID.MTID_CS_GETCONFIG, MsgTypeID.MTID_SC_GETCONFIG, Numbered(6));
        // The callback given to Request stays registered, so the reply to TransitCall reaches it
        // as well and heard grows to 2.
        service.Until(() => call.IsCompleted && heard.Count == 2);
        // The 6 shows that the call got its own reply and not the earlier one with 5.
        Assert.Equal(6, NetMessage.DecodeProto<RegisterTransitServer>(call.GetResult().Message)!.transitsvrid);
        Assert.Equal([MsgTypeID.MTID_CS_LOGIN_BEFORE_BET, MsgTypeID.MTID_CS_GETCONFIG, MsgTypeID.MTID_CS_GETCONFIG], transit.LogicalIds);
    }

    static RegisterTransitServer Numbered(int number) => new() { transitsvrid = number };

    /// <summary>Sends the body of each request back, under the id that follows the request's.</summary>
    sealed class TransitServer : FrameListener
    {
        TCPLink? client;

        public List<MsgTypeID> LogicalIds { get; } = [];

        protected override void Accepted(TCPLink socket) => client = socket;

        protected override void OnUpdate()
        {
            // Takes all frames that are waiting, and drops those that are not envelopes. Until a
            // client is accepted, the null link ends the loop at once.
            while (client?.Take(out var frame) == true)
                if (frame.msgTypeID == (int)MsgTypeID.MTID_CS_TRANSITSERVER_PACKET)
                    Answer(NetMessage.DecodeProto<TransitProtocol>(frame.rawProto)!);
        }

        void Answer(TransitProtocol packet)
        {
            // The postfix increment records the request's id and leaves the next one in the
            // packet, which is then sent back otherwise unchanged.
            LogicalIds.Add((MsgTypeID)packet.main_buffer.msgid++);
            client!.SendNetMessage(new NetMessage((int)MsgTypeID.MTID_SC_SEND_TO_TRANSIT_CLIENT, NetMessage.EncodeProto(packet)));
        }
    }
}
