/*
 * Connects chat to the client by routing the messages of six server types to their handlers and
 * hooking chat's work to the client's events.
 */
namespace Mochuan.Client.Features.Chat;

/// <summary>Talking in rooms, in the hall and in private; friends, system messages, red packets and game masters.</summary>
static class ChatFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.CHAT_SVR_MGR, _ => NewGameChatMGRNetEvents.Process);
        client.Route(ServerType.CHAT_SVR, _ => NewGameChatNetEvents.Process);
        client.Route(ServerType.SVR_TYPE_PRIVATECHAT, _ => PrivateChatService.PrivateChatServiceProcess);
        client.Route(ServerType.SVR_TYPE_SYSTEM_NOTICE, _ => SystemNotifyService.SystemNotifyServiceProcess);
        client.Route(ServerType.SVR_TYPE_PC_REDPACKET_ADAPTOR, _ => RedPacketService.Process);
        client.Route(ServerType.GM_SVR, _ => GMService.GMServiceProcess, ofTheGame: true);
        client.Entrances.Friends = () => FriendView.Show(FriendView.Follows);
        // AddTo only registers this; the two services are initialised when the event is raised,
        // not while the table is being filled.
        client.SignedIn += () =>
        {
            MessageServerChat.Inst.Init();
            QivRedPacketController.Inst.Init();
        };
        client.Connected += PrivateChatCommand.LoginChatRequest;
        // Reaches the hall's controller only when the language changes, not at registration.
        client.LanguageChanged += () => ChatHallController.Inst.DropAnnouncements();
    }
}
