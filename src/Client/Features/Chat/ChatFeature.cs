namespace Mochuan.Client.Features.Chat;

/// <summary>Talking in rooms.</summary>
static class ChatFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.CHAT_SVR_MGR, _ => NewGameChatMGRNetEvents.Inst.Process);
        client.Route(ServerType.CHAT_SVR, _ => NewGameChatNetEvents.Inst.Process);
    }
}
