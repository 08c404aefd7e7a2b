using System.Globalization;
using Common;
using proto.game;
using proto.room;
using ProtoBuf;
using static proto.game.GoGameMessageID;

namespace Mochuan.Tests.Practice;

/// <summary>A client reduced to what it says: every answer and push waits in its inbox until the test takes it.</summary>
sealed class PracticePlayer
{
    public const int Gateway = 20001;

    readonly PracticeService service;
    readonly List<(int Server, int Id, byte[] Body)> inbox = [];
    readonly byte[] token;
    TCPLink socket = null!;

    public PracticePlayer(PracticeService service, string name)
    {
        this.service = service;
        (Uid, token) = service.LogInByName(name);
        Connect();
    }

    public long Uid { get; }

    /// <summary>What the stamp of the next request will be: that of the last change heard of.</summary>
    public int Stamp { get; set; }

    public void Connect()
    {
        Dial();
        Assert.Equal(0, Hear<QGW.LoginResponse>(Gateway, 1).op_code);
    }

    /// <summary>Connects and asks to be signed in, whether the service answers or not.</summary>
    public void Dial()
    {
        socket = TCPLink.ConnectLink(PracticeAddress.Host, service.Server.Address.Gateway);
        service.Until(() => socket.IsConnected);
        Say<QGW.LoginRequest>(Gateway, 1, new() { session = token });
    }

    public void CutLine()
    {
        socket.Dispose();
        inbox.Clear();
    }

    /// <param name="number">By which the service knows a request again that is repeated.</param>
    public void Say<T>(int server, int id, T? message, long? number = null) where T : class, IExtensible =>
        socket.SendNetMessage(GatewayPacket.Build(new QGWHead { server_type = (uint)server, message_id = (uint)id, uid = Uid, sequence_id = number }, message)!);

    public TReply Ask<T, TReply>(int server, int id, T? message) where T : class, IExtensible where TReply : class, IExtensible
    {
        Say(server, id, message);
        return Hear<TReply>(server, id);
    }

    /// <summary>The same at the server that the message's number belongs to.</summary>
    public TReply Ask<T, TReply>(Enum id, T? message) where T : class, IExtensible where TReply : class, IExtensible
    {
        Say(id, message);
        return Hear<TReply>(id);
    }

    public void Say<T>(Enum id, T? message) where T : class, IExtensible => Say(ServerOf(id), Number(id), message);

    /// <summary>The next message of this kind; those before it stay for later.</summary>
    public T Hear<T>(int server, int id) where T : class, IExtensible
    {
        var index = -1;
        service.Until(() => (index = Look(server, id)) >= 0, $"{server}:{id} {typeof(T).Name}");
        var body = inbox[index].Body;
        inbox.RemoveAt(index);
        return NetMessage.DecodeProto<T>(body)!;
    }

    public T Hear<T>(Enum id) where T : class, IExtensible => Hear<T>(ServerOf(id), Number(id));

    public bool HasHeard(Enum id) => HasHeard(ServerOf(id), Number(id));

    public bool HasHeard(int server, int id) => Look(server, id) >= 0;

    static int Number(Enum id) => Convert.ToInt32(id, CultureInfo.InvariantCulture);

    static int ServerOf(Enum id) => id switch
    {
        GoGameMessageID => ServerType.GAME_SVR,
        RoomMessageID => ServerType.GAME_SVR_MGR,
        proto.ai_svr.ClientMessageID => ServerType.AI_SVR,
        _ => throw new ArgumentException($"No server is known for {id.GetType()}"),
    };

    int Look(int server, int id)
    {
        while (socket.Take(out var frame))
            if (GatewayPacket.Split(frame, out var head, out var body))
                inbox.Add(((int)head.server_type!, (int)head.message_id!, body));
        return inbox.FindIndex(message => message.Server == server && message.Id == id);
    }

    /// <summary>Asks for an opponent in a field.</summary>
    public int? Seek(int field) => Ask<AutoInviteRequest, AutoInviteResponse>(RoomMessageID.RM_AUTO_INVITE_REQUEST, new() { field_id = field }).result;

    /// <summary>Sits down in the room; the game begins when both have.</summary>
    public void GetReady() => Ask<GameSvrRoomMsgResponse, GameSvrRoomMsgResponse>(GC_READY_REQUEST, null);

    public StartSetPieceNotify Begin()
    {
        Stamp = 0;
        return Hear<StartSetPieceNotify>(GC_START_SET_PIECE_NOTIFY);
    }

    public int? Move(int x, int y) =>
        Ask<SetPieceRequest, SetPieceResponse>(GC_SET_PIECE_REQUEST, new() { x = x, y = y, check_syn = new() { syn_seq_id = Stamp } }).result;

    public int? Pass() => Ask<SkipSetPieceRequest, SkipSetPieceResponse>(GC_SKIP_SET_PIECE_REQUEST, new() { check_syn = new() { syn_seq_id = Stamp } }).result;

    public int? GiveUp() => Ask<GiveUpRequest, GiveUpResponse>(GC_GIVE_UP_REQUEST, new()).result;

    /// <summary>Waits until the opponent has moved, or the game is over.</summary>
    public void HearOpponent()
    {
        for (long? mover = Uid; mover == Uid;)
        {
            service.Until(() => HasHeard(GC_SET_PIECE_NOTIFY) || HasHeard(GC_SKIP_SET_PIECE_NOTIFY)
                || HasHeard(GC_SET_GAME_RESULT_NOTIFY), "the opponent's move");
            if (HasHeard(GC_SET_PIECE_NOTIFY))
            {
                var move = Hear<SetPieceNotify>(GC_SET_PIECE_NOTIFY);
                (mover, Stamp) = (move.uid, move.check_syn.syn_seq_id!.Value);
            }
            else if (HasHeard(GC_SKIP_SET_PIECE_NOTIFY))
            {
                var pass = Hear<SkipSetPieceNotify>(GC_SKIP_SET_PIECE_NOTIFY);
                (mover, Stamp) = (pass.uid, pass.check_syn.syn_seq_id!.Value);
            }
            else
            {
                return;
            }
        }
    }
}
