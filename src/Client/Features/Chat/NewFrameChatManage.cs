using proto.game;

namespace Mochuan.Client.Features.Chat;

/// <summary>The user's place in the chat of one game room, and the opponent whose lines are hidden there.</summary>
public sealed class NewFrameChatManage : SingletonMono<NewFrameChatManage>
{
    const double SecondsBetweenHeartbeats = 7.5;

    RoomKey? curRoomKey;

    /// <summary>The server that holds the room's chat; 0 while none is known.</summary>
    int chatServer;

    int heartbeats;
    long blockedOpponent;

    public bool IsCurrentRoom(RoomKey? room) =>
        room is not null && curRoomKey is { } current && CommonTool.GetRoomKeyString(room) == CommonTool.GetRoomKeyString(current);

    /// <summary>Joins the chat of a room, or joins it again after a lost connection.</summary>
    public void Enter(RoomKey room)
    {
        if (!IsCurrentRoom(room))
            Leave();
        curRoomKey = room;
        NewGameChatCommands.Inst.GetChatSvrInfoByRoomKey(room);
    }

    public void Leave()
    {
        if (curRoomKey is { } room && chatServer > 0)
            NewGameChatCommands.Inst.LeaveRoom(chatServer, room);
        curRoomKey = null;
        chatServer = 0;
        ClearBlockedOpponentForCurrentGame();
    }

    public void SendMessage(string text)
    {
        if (curRoomKey is { } room)
            NewGameChatCommands.Inst.SendMessage(chatServer, room, text);
    }

    public void SetBlockedOpponentForCurrentGame(long uid) => blockedOpponent = uid;

    public bool IsBlockedOpponentForCurrentGame(long uid) => uid > 0 && uid == blockedOpponent;

    public void ClearBlockedOpponentForCurrentGame() => blockedOpponent = 0;

    public void OnChatServer(RoomKey? room, int server)
    {
        if (!IsCurrentRoom(room))
            return;
        chatServer = server;
        NewGameChatCommands.Inst.EnterRoom(server, room!);
    }

    public void OnHeartBeat(int sequence)
    {
        if (sequence == heartbeats)
            heartbeats++;
    }

    /// <summary>Perhaps another server holds the room by now.</summary>
    public void OnHeartBeatLost()
    {
        heartbeats = 0;
        if (curRoomKey is { } room)
            Enter(room);
    }

    public void OnRoomClosed(RoomKey? room)
    {
        if (IsCurrentRoom(room))
            chatServer = 0;
    }

    protected override void OnCreated() => Repeat(SecondsBetweenHeartbeats, SecondsBetweenHeartbeats, () =>
    {
        if (chatServer > 0)
            NewGameChatCommands.Inst.HeartBeat(chatServer, heartbeats);
    });
}
