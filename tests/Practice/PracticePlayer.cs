using Common;
using Mochuan.Client.Net;
using proto.game;
using ProtoBuf;

namespace Mochuan.Tests.Practice;

/// <summary>A client reduced to what it says: every answer and push waits in its inbox until the test takes it.</summary>
sealed class PracticePlayer
{
    public const int Gateway = 20001, Manager = 30006, Room = 31000, Ai = 30058;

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
        socket = TCPLink.ConnectLink(PracticeAddress.Host, service.Server.Address.Gateway);
        service.Until(() => socket.IsConnected);
        var signedIn = Ask<QGW.LoginRequest, QGW.LoginResponse>(Gateway, 1, new() { session = token });
        Assert.Equal(0, signedIn.op_code);
    }

    public void CutLine()
    {
        socket.Dispose();
        inbox.Clear();
    }

    public void Say<T>(int server, int id, T? message) where T : class, IExtensible =>
        socket.SendNetMessage(GatewayPacket.Build(new QGWHead { server_type = (uint)server, message_id = (uint)id, uid = Uid }, message)!);

    public TReply Ask<T, TReply>(int server, int id, T? message) where T : class, IExtensible where TReply : class, IExtensible
    {
        Say(server, id, message);
        return Hear<TReply>(server, id);
    }

    /// <summary>The next message of this kind; those before it stay for later.</summary>
    public T Hear<T>(int server, int id) where T : class, IExtensible
    {
        var index = -1;
        service.Until(() => (index = Look(server, id)) >= 0, $"{server}:{id} {typeof(T).Name}");
        var body = inbox[index].Body;
        inbox.RemoveAt(index);
        return NetMessage.DecodeProto<T>(body)!;
    }

    public T Hear<T>(GoGameMessageID id) where T : class, IExtensible => Hear<T>(Room, (int)id);

    public bool HasHeard(GoGameMessageID id) => Look(Room, (int)id) >= 0;

    int Look(int server, int id)
    {
        while (socket.Take(out var frame))
            if (GatewayPacket.Split(frame, out var head, out var body))
                inbox.Add(((int)head.server_type!, (int)head.message_id!, body));
        return inbox.FindIndex(message => message.Server == server && message.Id == id);
    }

    public StartSetPieceNotify Begin()
    {
        Stamp = 0;
        return Hear<StartSetPieceNotify>(GoGameMessageID.GC_START_SET_PIECE_NOTIFY);
    }

    public int? Move(int x, int y) =>
        Ask<SetPieceRequest, SetPieceResponse>(Room, 201, new() { x = x, y = y, check_syn = new() { syn_seq_id = Stamp } }).result;

    public int? Pass() => Ask<SkipSetPieceRequest, SkipSetPieceResponse>(Room, 204, new() { check_syn = new() { syn_seq_id = Stamp } }).result;

    /// <summary>Waits until the opponent has moved, or the game is over.</summary>
    public void HearOpponent()
    {
        for (long? mover = Uid; mover == Uid;)
        {
            service.Until(() => HasHeard(GoGameMessageID.GC_SET_PIECE_NOTIFY) || HasHeard(GoGameMessageID.GC_SKIP_SET_PIECE_NOTIFY)
                || HasHeard(GoGameMessageID.GC_SET_GAME_RESULT_NOTIFY), "the opponent's move");
            if (HasHeard(GoGameMessageID.GC_SET_PIECE_NOTIFY))
            {
                var move = Hear<SetPieceNotify>(GoGameMessageID.GC_SET_PIECE_NOTIFY);
                (mover, Stamp) = (move.uid, move.check_syn.syn_seq_id!.Value);
            }
            else if (HasHeard(GoGameMessageID.GC_SKIP_SET_PIECE_NOTIFY))
            {
                var pass = Hear<SkipSetPieceNotify>(GoGameMessageID.GC_SKIP_SET_PIECE_NOTIFY);
                (mover, Stamp) = (pass.uid, pass.check_syn.syn_seq_id!.Value);
            }
            else
            {
                return;
            }
        }
    }
}
