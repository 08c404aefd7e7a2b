using Mochuan.Practice.Gateway;
using QGW;
using Numbered = QGW.HeartBeatRequest;

namespace Mochuan.Tests.Net;

/// <summary>A service that pushes the number of each request and then answers with it; and the client's ways to it.</summary>
static class EchoServer
{
    public const int Type = 99, Request = 1, Push = 3;

    /// <summary>
    /// The callback takes the place of earlier ones, and gets the number, or the result code when there is no reply.
    /// No user has asked: there is no window that could tell him of silence.
    /// </summary>
    public static void Ask(long number, Action<long> answered) => World.Current.RunFor(Mochuan.Online.Push.Other, () =>
        ChannelMgr.Inst.SendQGWChannelMsgCallback<Numbered, Numbered>(
            Request, new() { client_time = number }, Type, (result, reply) => answered(reply?.client_time ?? result)));

    public static Awaited<Answer<HeartBeatResponse>> Call(long number, Component? owner = null) =>
        ChannelMgr.Inst.Ask<Numbered, HeartBeatResponse>(owner ?? World.Current.Root, Request, new() { client_time = number }, Type).Quietly();

    /// <summary>A callback is all that a client can have for a service that it does not know.</summary>
    public static void Listen(Action<long?> pushed) => ChannelMgr.Inst.SendQGWChannelMsgCallback<Numbered, Numbered>(
        Push, null, Type, (_, push) => pushed(push?.client_time));

    public static void AddTo(GatewayServer gateway) => gateway.Server(Type).HearOthers(Receive);

    static void Receive(Session from, int messageId, byte[] body)
    {
        if (messageId != Request || NetMessage.DecodeProto<Numbered>(body) is not { } message)
            return;
        from.Send(Type, Push, message);
        from.Send(Type, Request, message);
    }
}
