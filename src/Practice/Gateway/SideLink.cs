namespace Mochuan.Practice.Gateway;

/// <summary>What the two side links have in common: one server behind each, and a login that may come after the first requests.</summary>
public abstract class SideLink : Link
{
    const int OnlyServer = 0, MostHeldFrames = 32;

    public MessageServer Messages => Server(OnlyServer);

    /// <summary>Clients send what has waited for the connection ahead of their login, so such frames are held until then.</summary>
    protected void DispatchOrHold(Session from, NetMessage frame, int messageId, byte[] body)
    {
        if (from.Uid != 0)
            Dispatch(from, OnlyServer, messageId, body);
        else if (from.HeldFrames.Count < MostHeldFrames)
            from.HeldFrames.Enqueue(frame);
    }

    /// <summary>False when the credential is not valid. The user's earlier connection, if any, ends.</summary>
    protected bool SignIn(Session session, byte[]? credential)
    {
        var uid = Identify(credential ?? []);
        if (uid == 0 || IsOutdated(session, uid))
            return false;
        if (Find(uid) is { } earlier && earlier != session)
        {
            earlier.CloseAfterSending();
            Remove(earlier);
        }
        SetUser(session, uid);
        Join(session);
        while (session.HeldFrames.TryDequeue(out var frame))
            Handle(session, frame);
        return true;
    }
}
