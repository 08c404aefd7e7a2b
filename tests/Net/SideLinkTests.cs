using LegacyQivwq;
using proto;
using QGW;
using static LegacyQivwq.MsgTypeID;

namespace Mochuan.Tests.Net;

public sealed class SideLinkTests : IDisposable
{
    readonly ServiceOnThisMachine service = new();

    public void Dispose() => service.Dispose();

    [Fact]
    public void The_chat_link_says_how_many_people_are_online_also_after_it_was_lost()
    {
        service.Older.CountPeople = () => 42;
        service.Connect(7);
        var counts = new List<object>();
        Msgs.Inst.Reg(eEventType.NEW_HALL_ALL_PEOPLE_NUM_NETWORK_RSP, data => counts.Add(data[0]));

        NetworkManager.Inst.StartConnectPCChatServer();
        NetCommandsFactory.Inst.MiscCommands.RequestGetAllPeopleNumber();
        service.Until(() => counts.Count == 1);

        NetworkManager.Inst.ExitPCChatServer(willReconnect: true);
        service.Jump(1.1);
        NetCommandsFactory.Inst.MiscCommands.RequestGetAllPeopleNumber();
        service.Until(() => counts.Count == 2);
        Assert.Equal([42, 42], counts);
    }

    [Theory]
    [InlineData(true, MTID_CS_LOGIN_MOBILE_LOBBY, MTID_CS_LOGIN_MESSAGE_SERVER)]
    [InlineData(false, MTID_CS_SELECT_LOBBY_REQUEST, MTID_CS_TRANSITSERVER_PACKET)]
    public void Each_connection_begins_with_the_login_and_comes_back_until_the_logout(bool isChat, MsgTypeID first, MsgTypeID second)
    {
        var server = Scripted();
        var client = service.Connect(7);
        var connection = isChat ? NetworkManager.Inst.ChatConnection : NetworkManager.Inst.TransitConnection;
        connection.Open();
        Expect(first, second);
        service.Jump(2);
        Expect(MTID_CS_KEEPALIVE_MSG);

        client.Pause(true);
        server.Client!.Dispose();
        service.Until(() => connection.Status == NetConnection.ConnectStatus.NCClosed);
        service.Jump(3);
        Assert.Equal(NetConnection.ConnectStatus.NCClosed, connection.Status);
        server.Frames.Clear();
        client.Pause(false);
        Expect(first, second);

        NetworkManager.Inst.Reset();
        service.Jump(3);
        Assert.Equal(NetConnection.ConnectStatus.NCClosed, connection.Status);

        void Expect(params MsgTypeID[] types)
        {
            service.Until(() => server.Frames.Count >= types.Length);
            Assert.Equal(types, server.Frames.Take(types.Length).Select(frame => (MsgTypeID)frame.msgTypeID));
            server.Frames.RemoveRange(0, types.Length);
        }
    }

    [Fact]
    public void A_transit_request_travels_in_an_envelope_and_its_reply_reaches_all_who_wait()
    {
        var server = Transit();
        var heard = new List<byte[]>();
        World.Current.Root.Listen<byte[]>(MTID_SC_GETCONFIG, heard.Add);
        LegacyTCPService.Inst.Request(MTID_CS_GETCONFIG, Numbered(5));
        var call = Call(6);
        NetCommandsFactory.Inst.RelationChainCommands.DelFriendRequest(World.Current.Root, 9);
        service.Until(() => Letters(server).Count() == 4);
        Assert.Equal(["26662 0807120137", "12301 0805", "12301 0806", "12002 08071009"], Letters(server));

        server.SendLetter(MTID_SC_GETCONFIG, [8, 42]);
        service.Until(() => call.IsCompleted);
        Assert.Equal(42, call.GetResult().Reply?.client_time);
        Assert.Equal([8, 42], Assert.Single(heard));
    }

    [Fact]
    public void No_transit_call_waits_for_ever()
    {
        var server = Transit();
        var (unanswered, inLine) = (Call(1), Call(2));
        service.Jump(ChannelMgr.OutOfTime + 0.1);
        Assert.True(unanswered.GetResult().IsSilent);
        Assert.True(inLine.GetResult().IsSilent);

        // A refused login ends the connection.
        var cutOff = Call(3);
        server.SendLetter(MTID_SC_LOGIN_BEFORE_BET, NetMessage.EncodeProto(new MobileLoginBeforeBetResponse { result = 1 }));
        service.Until(() => NetworkManager.Inst.TransitConnection.Status != NetConnection.ConnectStatus.NCConnected);
        Assert.True(cutOff.GetResult().IsSilent);
        service.Until(() => Letters(server).Count(letter => letter.StartsWith("26662")) == 2);
    }

    [Fact]
    public void Whoever_listens_hears_when_the_transit_server_is_lost_and_reached_again()
    {
        Transit();
        var heard = new List<NetConnection.ConnectStatus>();
        World.Current.Root.Listen<NetConnection.ConnectStatus>(LiveCommandEvent.NetworkChangeRsp, heard.Add);
        NetworkManager.Inst.ExitTransitServer(willReconnect: true);
        service.Until(() => NetworkManager.Inst.TransitConnection.Status == NetConnection.ConnectStatus.NCConnected);
        Assert.Equal([NetConnection.ConnectStatus.NCClosed, NetConnection.ConnectStatus.NCConnected], heard);
    }

    static Awaited<Answer<HeartBeatResponse>> Call(int number) => LegacyTCPService.Inst.Ask<RegisterTransitServer, HeartBeatResponse>(
        World.Current.Root, MTID_CS_GETCONFIG, MTID_SC_GETCONFIG, Numbered(number)).Quietly();

    static RegisterTransitServer Numbered(int number) => new() { transitsvrid = number };

    /// <summary>The id and the bytes of what came in envelopes.</summary>
    static IEnumerable<string> Letters(ScriptedServer server) =>
        server.Letters.Select(letter => $"{letter.Id:D} {Convert.ToHexString(letter.Body)}");

    ScriptedServer Scripted()
    {
        var server = service.Add<ScriptedServer>();
        service.TellAddress(older: server.Port);
        return server;
    }

    /// <summary>A transit server on which user 7 has signed in.</summary>
    ScriptedServer Transit()
    {
        var server = Scripted();
        service.Connect(7);
        NetworkManager.Inst.StartConnectTransitServer();
        service.Until(() => Letters(server).Any());
        return server;
    }
}
