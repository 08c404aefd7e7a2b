using System.Collections.ObjectModel;

namespace Mochuan.Client.Features.Chat;

/// <summary>The lines of the chat of the open room.</summary>
public sealed class IOSChatHallController : SessionSingleton<IOSChatHallController>, IChat
{
    /// <summary>The room that the lines were said in.</summary>
    RoomKey? linesRoom;

    bool isWatched;

    public event Action<string>? LineRefused;

    public ObservableCollection<ChatInfo> Lines { get; } = [];

    protected override void OnCreated() => this.Listen(eEventType.GAME_SETTING_IS_CHANGED, _ => Lines.RemoveLines(IsHidden));

    /// <summary>Only the games of the game-room servers have their chat with the newer servers.</summary>
    /// <param name="isWatched">A live room, and not the user's own game.</param>
    public void EnterChatRoom(RoomKey room, bool isWatched = false)
    {
        this.isWatched = isWatched;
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
        linesRoom = null;
        CleanChatList();
    }

    public void CleanChatList() => Lines.Clear();

    /// <summary>Says something in the room. It shows when it comes back, like everybody else's lines.</summary>
    public async void SendMessage(string text)
    {
        var saidIn = linesRoom;
        if (MessageServerChat.Inst.LiveRoom is { } room)
            MessageServerChat.Inst.Send(room, text, Refuse);
        else if (await NewFrameChatManage.Inst.SendMessage(text) is { Reply: null })
            Refuse();

        // What was meant for one room must not stand in the field of another.
        void Refuse()
        {
            if (linesRoom == saidIn || linesRoom.IsSame(saidIn))
                LineRefused?.Invoke(text);
        }
    }

    /// <summary>Gifts have no place in a room's chat.</summary>
    public void SettleHallDetailInfoData(ChatInfo line)
    {
        if (!line.IsValid || line.iType == ChatInfo.Type.Gift || IsHidden(line))
            return;
        Lines.AddLine(line);
    }

    /// <summary>Whose lines live rooms show is a setting; what the service says, and the user himself, always shows.</summary>
    bool IsHidden(ChatInfo line) => isWatched && !line.iSSystemNotify
        && line.m_chatPlayerInfo is { dwUid: > 0 } speaker && speaker.dwUid != UserInfoData.Inst.Self.uid
        && XmlSetting.Inst.m_LiveShieldState switch
        {
            XmlSetting.ShieldAll => true,
            XmlSetting.ShieldByGrade => speaker.grade < XmlSetting.Inst.m_LiveShieldGrade,
            _ => false,
        };
}
