using proto.chat;
using proto.system_notice;

namespace Mochuan.Client.Features.Chat;

/// <summary>The user's place in the chat of one game room, and the opponent whose lines are hidden there.</summary>
public sealed class NewFrameChatManage : SessionSingleton<NewFrameChatManage>
{
    const double SecondsBetweenHeartbeats = 7.5;

    RoomKey? curRoomKey;

    /// <summary>The server that holds the room's chat; 0 while none is known.</summary>
    int chatServer;

    int heartbeats;
    long blockedOpponent;

    public bool IsCurrentRoom(RoomKey? room) => room.IsSame(curRoomKey);

    /// <summary>A different room leaves the previous one first.</summary>
    public void SetCurRoomKey(RoomKey room)
    {
        if (!IsCurrentRoom(room))
            Leave();
        curRoomKey = room;
    }

    /// <summary>Joins the chat of a room, or joins it again after a lost connection.</summary>
    public void Enter(RoomKey room)
    {
        SetCurRoomKey(room);
        NewGameChatCommands.GetChatSvrInfoByRoomKey(room);
    }

    public void Leave()
    {
        if (curRoomKey is { } room && chatServer > 0)
            NewGameChatCommands.LeaveRoom(chatServer, room);
        curRoomKey = null;
        chatServer = 0;
        ClearBlockedOpponentForCurrentGame();
    }

    public Question<SendMessageResponse> SendMessage(string text) => curRoomKey is { } room
        ? NewGameChatCommands.SendMessage(this, chatServer, room, text)
        : Question<SendMessageResponse>.Unheard(this);

    public void SetBlockedOpponentForCurrentGame(long uid) => blockedOpponent = uid;

    public bool IsBlockedOpponentForCurrentGame(long uid) => uid > 0 && uid == blockedOpponent;

    public void ClearBlockedOpponentForCurrentGame() => blockedOpponent = 0;

    /// <summary>Medals and items that were won in this room become lines of its chat.</summary>
    public void AwardBroadcast(SysAwardBroadcast broadcast)
    {
        const int medal = 1, item = 2;
        foreach (var award in broadcast.award_info.Where(award => award.award_cat is medal or item && IsHere(award)))
        {
            var user = award.award_user;
            var name = UserInfoHelp.GetUserShowName(user?.country ?? 0, user?.nickname ?? "", user?.globalname ?? "");
            var winner = RichText.Escape(StringHelper.CutName(name));
            var text = StrUtil.GetStr(award.award_cat == medal ? "恭喜{0}获得勋章×{1}" : "恭喜{0}获得道具×{1}", winner, award.award_qty ?? 0);
            if (award.rivals >= 2)
                text += StrUtil.GetStr("（{0}人参与）", award.rivals);
            if (UtilityTools.IsWebAddress(award.url ?? ""))
                text += $" [url={award.url!.Replace("]", "%5D")}][u]{StrUtil.GetStr("查看规则")}[/u][/url]";
            IOSChatHallController.Inst.SettleHallDetailInfoData(ChatInfo.OfSystem(text));
        }

        bool IsHere(SysAwardInfo award) => award.room_key is { } key
            ? IsCurrentRoom(RoomKeys.Of(key.svr_type, key.svr_id, key.room_id, key.create_time))
            : award.room_no > 0 && award.room_no == curRoomKey?.room_id;
    }

    public void OnChatServer(RoomKey? room, int server)
    {
        if (!IsCurrentRoom(room))
            return;
        chatServer = server;
        NewGameChatCommands.EnterRoom(server, room!);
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
            NewGameChatCommands.HeartBeat(chatServer, heartbeats);
    });
}
