using System.Collections.ObjectModel;
using proto.game;

namespace Mochuan.Client.Features.Chat;

/// <summary>The lines of the chat of the open room.</summary>
public sealed class IOSChatHallController : SingletonBase<IOSChatHallController>
{
    const int LongestList = 100;

    public ObservableCollection<ChatInfo> Lines { get; } = [];

    public void EnterChatRoom(RoomKey room)
    {
        if (!NewFrameChatManage.Inst.IsCurrentRoom(room))
            Lines.Clear();
        NewFrameChatManage.Inst.Enter(room);
    }

    public void LeaveChatRoom()
    {
        NewFrameChatManage.Inst.Leave();
        Lines.Clear();
    }

    /// <summary>Says something in the room. It shows when it comes back, like everybody else's lines.</summary>
    public void SendMessage(string text)
    {
        if (!string.IsNullOrWhiteSpace(text))
            NewFrameChatManage.Inst.SendMessage(text.Trim());
    }

    /// <summary>Adds a line; the oldest one makes room.</summary>
    public void SettleHallDetailInfoData(ChatInfo line)
    {
        if (Lines.Count == LongestList)
            Lines.RemoveAt(0);
        Lines.Add(line);
    }

    public void RemoveChatByUid(long uid)
    {
        foreach (var line in Lines.Where(line => line.m_chatPlayerInfo.dwUid == uid).ToList())
            Lines.Remove(line);
    }
}
