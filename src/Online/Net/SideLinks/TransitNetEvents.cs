using LegacyQivwq;
using proto;

namespace Mochuan.Online.Net;

/// <summary>Unwraps what the transit server sends, and hands it to whoever awaits it and then to the bus, under the name of its id.</summary>
public static class TransitNetEvents
{
    public static void onReceiveTransitProtocol(NetMessage message)
    {
        if (NetMessage.DecodeProto<TransitProtocol>(message.rawProto) is not { main_buffer: { } wrap } envelope)
            return;
        var (id, body) = ((MsgTypeID)wrap.msgid, wrap.protocol ?? []);
        if (id == MsgTypeID.MTID_SC_LOGIN_BEFORE_BET)
            OnLogin(body);
        NetCommandsFactory.Inst.TransitOtherCommands.OnResponse(id, body, RepeatedRequests.NumberOf(envelope.socketid));
        Msgs.Inst.Send(id, body);
    }

    /// <summary>A refused login is tried again on a new connection.</summary>
    static void OnLogin(byte[] body)
    {
        if (NetMessage.DecodeProto<MobileLoginBeforeBetResponse>(body) is not { result: not (null or 0) } refusal)
            return;
        Log.Error($"Invalid ciphertext, LoginBeforeBet failed, MTID_SC_LOGIN_BEFORE_BET result:{refusal.result}");
        NetworkManager.Inst.OnTransitLoginRefused();
    }
}
