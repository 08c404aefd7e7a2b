/*
 * Exercises how the practice service takes, answers and refuses requests, over real connections to
 * a service that each test starts and disposes for itself. Most tests register handlers on one
 * server type, send numbers with Say and read answers with Hear; the number travels in
 * client_time, so an answer shows which request it belongs to. Handlers must be registered before
 * the request goes out, because a request nobody knows counts as a fault. A fault that a test
 * provokes is announced first through Faults.Expect. The tests about signing in use raw sockets or
 * a client world instead, since there the order of login and request is the point.
 */
using Common;
using LegacyQivwq;
using Mochuan.Practice;
using Mochuan.Practice.Gateway;
using proto.game;
using Numbered = QGW.HeartBeatRequest;

namespace Mochuan.Tests.Practice;

public sealed class MessageServerTests : IDisposable
{
    const int Type = 98;

    readonly PracticeService service = new();

    /// <summary>
    /// Ignored is only ever passed to Ignore and Unknown is registered nowhere, so each stands for
    /// one way of having no handler.
    /// </summary>
    enum Id { Request = 1, Ignored, Unknown }

    PracticeContext Context => service.Context;

    MessageServer Server => Context.Gateway.Server(Type);

    public void Dispose() => service.Dispose();

    [Fact]
    public void A_handler_that_throws_changes_and_sends_nothing_and_the_next_request_is_served()
    {
        Faults.Expect(nameof(DivideByZeroException));
        var player = service.LogIn("甲");
        var account = Context.Accounts[player.Uid];
        // All side effects come before the division, so the request with 0 has already taken
        // coins, raised the grade and pushed when it throws. Moving the division up would leave
        // nothing to undo.
        Server.On<Numbered, Numbered>(Id.Request, (from, request) =>
        {
            Context.Wallet.TryTake(from.Uid, Asset.Coins, 100, "fee");
            account.Grade++;
            Context.Accounts.Save(account);
            Server.Push(from.Uid, Id.Request, new Numbered { client_time = -request.client_time });
            return new() { client_time = 10 / request.client_time };
        });

        Say(player, Id.Request, 0);
        Say(player, Id.Request, 2);

        // For request 2 the reply is 10 / 2 = 5 and the push is -2. The reply is heard first
        // although the handler pushes before it returns. The push of request 0 would show up here
        // as a 0.
        Assert.Equal([5, -2], [Hear(player, Id.Request), Hear(player, Id.Request)]);
        Assert.Equal(9_900, player.Hear<MoneyChangeNotify>(GoGameMessageID.GS_MONEY_CHANGE_NOTIFY).total_money);
        // One fee of 100 leaves 9,900 and one increment leaves grade 1; had the failed request
        // kept its effects, it would be 9,800 and 2. The grade is read from the object fetched
        // before both requests, so the undoing has to reach that object too.
        Assert.Equal((9_900, 1), (Context.Wallet.Balance(player.Uid, Asset.Coins), account.Grade));
    }

    [Fact]
    public void Late_replies_keep_the_order_of_their_requests_also_around_one_that_fails()
    {
        Faults.Expect("no engine");
        var player = service.LogIn("甲");
        List<TaskCompletionSource<Numbered>> work = [];
        Server.OnAsync<Numbered, Numbered>(Id.Request, (_, _) =>
        {
            // The index in work is the number of the request, which lets the test finish them in
            // any order.
            work.Add(new());
            return work[^1].Task;
        });
        for (var request = 0; request < 3; request++)
            Say(player, Id.Request, request);
        // All three must be pending before the first is finished; otherwise work[2] might not
        // exist yet.
        service.Until(() => work.Count == 3);

        work[2].SetResult(new() { client_time = 2 });
        work[1].SetException(new IOException("no engine"));
        // Gives the service time to send while 2 is done, 1 has failed and 0 is still open. An
        // answer that did not wait its turn would go out now, ahead of 0.
        service.Pass(0.1);
        work[0].SetResult(new() { client_time = 0 });

        // Request 1 gets no reply, and 2 is not held up behind it.
        Assert.Equal([0, 2], [Hear(player, Id.Request), Hear(player, Id.Request)]);
    }

    [Fact]
    public void An_unknown_request_is_a_fault_and_an_ignored_one_is_not()
    {
        // The expected text is "98:3", as the ids count up from 1. A fault for the ignored request
        // would read "98:2" and not be covered.
        Faults.Expect($"{Type}:{Id.Unknown:D}");
        var player = service.LogIn("甲");
        Server.Ignore(Id.Ignored);
        Server.On(Id.Request, _ => new Numbered { client_time = 1 });

        // Request goes last, so that its answer proves the connection still works after the other
        // two.
        foreach (var id in new[] { Id.Ignored, Id.Unknown, Id.Request })
            Say(player, id, 0);

        Assert.Equal(1, Hear(player, Id.Request));
    }

    [Fact]
    public void A_transit_request_that_overtakes_the_login_is_answered_for_the_user_of_the_credential()
    {
        var (uid, token) = service.LogInByName("甲");
        var (request, reply) = (MsgTypeID.MTID_CS_CREATE_ROOM, MsgTypeID.MTID_SC_CREATE_ROOM);
        // Answers with the uid the service has given to the sender, which is what the test wants
        // to know.
        Context.TransitLink.Messages.On<Numbered, Numbered>(request, reply, (from, _) => new() { client_time = from.Uid });
        var client = service.StartClientWorld();
        using var scope = client.Enter();
        (UserInfoData.Inst.Self.uid, CorvinCommon.Inst.PCLoginCiphertext) = (1, token);

        // Nothing waits for the login between connecting and asking. The client also claims uid 1,
        // so the right answer can only come from the credential.
        NetworkManager.Inst.StartConnectTransitServer();
        var answer = LegacyTCPService.Inst.Ask<Numbered, QGW.HeartBeatResponse>(client.Root, request, reply, new());
        service.Until(() => answer.IsCompleted);

        Assert.Equal(uid, answer.GetResult().Reply?.client_time);
    }

    [Fact]
    public void A_connection_on_which_somebody_else_signs_in_has_lost_its_user()
    {
        var player = service.LogIn("甲");
        List<long> left = [];
        Context.Gateway.Left += session => left.Add(session.Uid);
        // Signing in again as the same user adds nothing to the list; only the change to the
        // second name does, and it reports the uid that was there before.
        foreach (var name in new[] { "甲", "乙" })
            player.Ask<QGW.LoginRequest, QGW.LoginResponse>(QGW.ClientMessageID.MID_LOGIN_REQUEST, new() { session = service.LogInByName(name).Token });
        Assert.Equal([player.Uid], left);
    }

    [Fact]
    public void A_login_on_an_earlier_connection_displaces_no_later_one()
    {
        // This connection is opened before the player's but signs in after it, so the order of
        // connecting and the order of logging in disagree.
        using var givenUp = TCPLink.ConnectLink(PracticeAddress.Host, Context.Address.Gateway);
        service.Until(() => givenUp.IsConnected);
        var player = service.LogIn("甲");
        var login = new QGW.LoginRequest { session = service.LogInByName("甲").Token };
        var head = new QGWHead { server_type = ServerType.SVR_TYPE_QGW, message_id = (uint)QGW.ClientMessageID.MID_LOGIN_REQUEST };
        givenUp.SendNetMessage(GatewayPacket.Build(head, login)!);
        // The service closes the earlier connection; the request below then shows that the
        // player's is still served.
        service.Until(() => givenUp.IsClosed);
        Server.On(Id.Request, _ => new Numbered { client_time = 1 });
        Say(player, Id.Request, 0);
        Assert.Equal(1, Hear(player, Id.Request));
    }

    [Fact]
    public void The_chat_link_serves_nobody_before_a_valid_login()
    {
        var (uid, token) = service.LogInByName("甲");
        List<long> served = [];
        Context.ChatLink.Messages.Hear<Numbered>(Id.Request, (from, _) => served.Add(from.Uid));
        using var socket = TCPLink.ConnectLink(PracticeAddress.Host, Context.Address.Chat);
        // Sent ahead of any login. It is the only such message in the test, so the one entry
        // expected in served at the end means it was kept and handled once the login succeeded.
        socket.SendNetMessage(new NetMessage((int)Id.Request, NetMessage.EncodeProto(new Numbered { client_time = 1 })));

        // The credential without its last byte is refused with 1, and the same socket may try
        // again.
        Assert.Equal(1, LogIn(token[..^1]));
        Assert.Empty(served);
        Assert.Equal(0, LogIn(token));
        Assert.Equal([uid], served);

        int? LogIn(byte[] credential)
        {
            var login = new proto.LoginMessageServerRequest { login_uid = uid, ciphertext = credential };
            socket.SendNetMessage(new NetMessage((int)MsgTypeID.MTID_CS_LOGIN_MESSAGE_SERVER, NetMessage.EncodeProto(login)));
            NetMessage? answer = null;
            service.Until(() => socket.Take(out answer));
            return NetMessage.DecodeProto<proto.LoginMessageServerRespond>(answer!.rawProto)!.verify_result;
        }
    }

    static void Say(PracticePlayer player, Id id, long number) => player.Say(Type, (int)id, new Numbered { client_time = number });

    static long? Hear(PracticePlayer player, Id id) => player.Hear<Numbered>(Type, (int)id).client_time;
}
