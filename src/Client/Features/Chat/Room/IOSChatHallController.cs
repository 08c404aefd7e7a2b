using System.Collections.ObjectModel;

namespace Mochuan.Client.Features.Chat;

/// <summary>The lines of the chat of the open room.</summary>
public sealed class IOSChatHallController : SessionSingleton<IOSChatHallController>, IChat
{
    /// <summary>The room that the lines were said in.</summary>
    RoomKey? linesRoom;

    public event Action? LineRefused;

    public ObservableCollection<ChatInfo> Lines { get; } = [];

    /// <summary>Only the games of the game-room servers have their chat with the newer servers.</summary>
    public void EnterChatRoom(RoomKey room)
    {
        MessageServerChat.Inst.Leave();
        NewFrameChatManage.Inst.SetCurRoomKey(room);
        if (room.server_type == ServerType.GAME_SVR)
            NewFrameChatManage.Inst.Enter(room);
        else
            MessageServerChat.Inst.Enter(room);
        if (!NewFrameChatManage.Inst.IsCurrentRoom(linesRoom))
            CleanChatList();
        linesRoom = room;
    }

    public void LeaveChatRoom()
    {
        NewFrameChatManage.Inst.Leave();
        MessageServerChat.Inst.Leave();
        CleanChatList();
    }

    public void CleanChatList() => Lines.Clear();

    /// <summary>Says something in the room. It shows when it comes back, like everybody else's lines.</summary>
    public void SendMessage(string text)
    {
        if (MessageServerChat.Inst.LiveRoom is { } room)
            MessageServerChat.Inst.Send(room, text, OnLineRefused);
        else
            NewFrameChatManage.Inst.SendMessage(text);
    }

    public void OnLineRefused() => LineRefused?.Invoke();

    /// <summary>Gifts have no place in a room's chat.</summary>
    public void SettleHallDetailInfoData(ChatInfo line)
    {
        if (!line.IsValid || line.iType == ChatInfo.Type.Gift)
            return;
        Lines.AddLine(line);
    }

    public void RemoveChatByUid(long uid)
    {
        foreach (var line in Lines.Where(line => line.m_chatPlayerInfo.dwUid == uid).ToList())
            Lines.Remove(line);
    }
}
