/*
 * Exchanges chat with the older message server. Broadcast lines, variations and punishments are
 * turned into ChatInfo, and Place hands those of one room to the hall or to the live room that
 * Enter has opened. A line that the user sends waits in unanswered until OnSent or GiveUp takes it
 * out. As a reply has no number to match it by, its words and the order of sending decide which
 * line it ends.
 */
using LegacyQivwq;
using proto;

namespace Mochuan.Client.Features.Chat;

/// <summary>The chat of the older message server: the hall, and the live rooms whose games no game-room server hosts.</summary>
public sealed class MessageServerChat : SessionSingleton<MessageServerChat>
{
    const int TextLine = 1, VoiceLine = 2, LongestLine = 200;
    const int TooFast = -1, Muted = -2;

    /// <summary>The user's lines that await their replies, oldest first.</summary>
    readonly List<(string Text, DelayedCall TimeOut, Action Refused)> unanswered = [];

    /// <summary>Those that were refused for want of a reply, which may still come.</summary>
    readonly List<string> givenUp = [];

    /// <summary>The live room whose chat is open on this server.</summary>
    public int? LiveRoom { get; private set; }

    static MiscCommands Commands => NetCommandsFactory.Inst.MiscCommands;

    /// <summary>
    /// Until this has run no reply is heard either, so a line sent earlier would end in GiveUp.
    /// </summary>
    public void Init()
    {
        Hear<ServerBroadcastChatMessage>(MsgTypeID.MTID_SC_BROADCAST_CHATMESSAGE, OnLine);
        Hear<ServerBroadcastRefBranch>(MsgTypeID.MTID_SC_BROADCAST_REF_BRANCH, OnVariation);
        Hear<SendMessageDataRespond>(MsgTypeID.MTID_SC_SEND_DATA_RESPOND, OnSent);
        Hear<GmPunishJinYanTiRenResponse>(MsgTypeID.MTID_SC_GM_PUNISH_BROADCAST_RESPOND, OnPunishment);
    }

    public void Enter(proto.game.RoomKey room)
    {
        LiveRoom = room.room_id ?? 0;
        Commands.EnterMessageRoomRequest(LiveRoom.Value, room.create_time ?? 0);
    }

    /// <summary>
    /// Once LiveRoom is null it equals no room number, so Place drops lines of the left room that
    /// still arrive.
    /// </summary>
    public void Leave()
    {
        if (LiveRoom is { } room)
            Commands.LeaveMessageRoomRequest(room);
        LiveRoom = null;
    }

    /// <summary>The line shows when the reply has come: the server does not broadcast it to its sender.</summary>
    public void Send(int room, string text, Action refused)
    {
        // The wait is the same for all lines, so time-outs fire in the order of sending; GiveUp
        // relies on that.
        unanswered.Add((text, Delay(ChannelMgr.OutOfTime, GiveUp), refused));
        Commands.SendWordToMessageRequest(room, text, OwnDescription());
    }

    /// <summary>Puts a line into the hall or the open live room. Those of other rooms are dropped.</summary>
    public void Place(int room, ChatInfo line)
    {
        if (room == ChatHallController.Room)
            ChatHallController.Inst.SettleHallDetailInfoData(line);
        else if (room == LiveRoom)
            IOSChatHallController.Inst.SettleHallDetailInfoData(line);
    }

    /// <summary>
    /// A body that cannot be decoded gives null and is dropped without reaching the handler.
    /// </summary>
    void Hear<T>(MsgTypeID id, Action<T> handler) where T : class, IExtensible => this.Listen<byte[]>(id, body =>
    {
        if (NetMessage.DecodeProto<T>(body) is { } message)
            handler(message);
    });

    void OnLine(ServerBroadcastChatMessage line)
    {
        // The user's own lines are placed by OnSent, so one broadcast here would show twice. Types
        // other than text and voice are ignored.
        if (line.req_uid == Self.uid || line.type is not (TextLine or VoiceLine))
            return;
        var about = Description(line.t_buffer);
        var speaker = Speaker(line.req_uid, line.local_name, line.foreign_name, line.user_grade, about, line.chat_head_tags);
        // A voice line is shown as its length only: 12 seconds read 语音消息 12秒.
        Place(line.roomid, Spoken(speaker, line.type == TextLine ? line.msg_content : StrUtil.GetStr("语音消息 {0}秒", about.voicemsg_seconds ?? 0)));
    }

    void OnVariation(ServerBroadcastRefBranch variation)
    {
        if (variation.req_uid == Self.uid || variation.set_piece_branch is null)
            return;
        var line = new ChatInfo
        {
            iType = ChatInfo.Type.RefBranch,
            m_chatPlayerInfo = Speaker(
                variation.req_uid, variation.local_name, variation.foreign_name, variation.user_grade, Description(variation.t_buffer), variation.chat_head_tags),
            msg_content = $"[url={ChatList.LineLink}]{StrUtil.GetStr("参考图")}[/url]",
            set_piece_branch = variation.set_piece_branch,
        };
        // Only lines of a live room open their variation. The handler is set after the line is
        // built because the event carries the line itself, from which OpenRefbranch reads the
        // branch.
        if (variation.roomid != ChatHallController.Room)
            line.Tapped = () => Msgs.Inst.Fire(eEventType.GRANDSTAND_FGUI_ON_CLICK_REFER_BRANCH_ITEM, line);
        Place(variation.roomid, line);
    }

    void OnSent(SendMessageDataRespond reply)
    {
        // The two refusals say nothing of which line they mean, so Refuse takes the oldest. Any
        // other code counts as accepted.
        if (reply.ret_code == TooFast)
            Refuse(StrUtil.GetStr("发言过快，请 {0} 秒后发言", reply.chat_frequency));
        else if (reply.ret_code == Muted)
            Refuse(StrUtil.GetStr("禁言时间还剩 {0} ", CommonTool.FormatToYearMonthDay(reply.jin_yan_remaintime ?? 0)));
        else
        {
            EndWait(reply.msg_content ?? "");
            // The words come from the reply and not from what was typed, so the user sees what the
            // server accepted.
            Place(reply.roomid, Spoken(Speaker(Self.uid, Self.userName, Self.englishname, Self.dan, OwnDescription(), reply.chat_head_tags), reply.msg_content));
        }
    }

    void GiveUp()
    {
        // The line whose time has run out is the oldest. Its words are noted first, because Refuse
        // removes the entry.
        givenUp.Add(unanswered[0].Text);
        Refuse(StrUtil.GetStr("消息发送失败"));
    }

    void Refuse(string why)
    {
        Tips.Show(why);
        TakeUnanswered(0)?.Invoke();
    }

    /// <summary>A reply names its line by the words alone, which the server may have changed. A late one leaves the lines after it waiting.</summary>
    void EndWait(string text)
    {
        // With "a" and "b" waiting, a reply "b" ends the second and "a" waits on. A reply "c" that
        // matches nothing ends "a", as its words may have been altered. If "c" had been given up,
        // it is only struck from givenUp and both wait on.
        var index = unanswered.FindIndex(line => line.Text == text);
        if (index >= 0 || !givenUp.Remove(text))
            TakeUnanswered(Math.Max(index, 0));
    }

    /// <summary>Ends the wait of a line, and gives what is to be done if it was refused.</summary>
    Action? TakeUnanswered(int index)
    {
        // Reached with index 0 when nothing waits; the caller then has nothing to undo.
        if (index >= unanswered.Count)
            return null;
        var (_, timeOut, refused) = unanswered[index];
        unanswered.RemoveAt(index);
        // A timer left running would make GiveUp refuse whichever line is the oldest by then.
        timeOut.Stop();
        return refused;
    }

    void OnPunishment(GmPunishJinYanTiRenResponse notice)
    {
        const int mute = 1, kickOut = 2, inItsRoom = 1, everywhere = 2;
        if (notice.punish_type is not (mute or kickOut))
            return;
        // Each punishment has its own field for the time; a missing one counts as 0 seconds.
        var (format, seconds) = notice.punish_type == mute ? ("[{0}]用户已被网管禁言{1}", notice.jinyan_time) : ("[{0}]用户已被网管踢出{1}", notice.tichu_time);
        var text = StrUtil.GetStr(format, StringHelper.CutName(notice.punish_name ?? ""), CommonTool.FormatToYearMonthDay(seconds ?? 0));
        // The text is escaped before the colour is put around it, so brackets in it, such as those
        // around the name, are not read as tags.
        var line = ChatInfo.OfSystem($"[color=seal]{RichText.Escape(text)}[/color]", "系统公告");
        if (notice.broadcast_type == inItsRoom)
            Place(notice.room_no, line);
        else if (notice.broadcast_type == everywhere)
        {
            // Such a notice belongs to no single room, so it goes to both chats directly and not
            // through Place, which would choose one.
            ChatHallController.Inst.SettleHallDetailInfoData(line);
            IOSChatHallController.Inst.SettleHallDetailInfoData(line);
        }
    }

    /// <summary>
    /// The limit of 200 applies to the raw text, before decoding adds markup. Missing text gives an
    /// empty line.
    /// </summary>
    static ChatInfo Spoken(ChatPlayerInfo speaker, string? text) => new()
    {
        iType = ChatInfo.Type.Text,
        m_chatPlayerInfo = speaker,
        msg_content = QivChatHelp.DecodeRichText(StringHelper.Cut(text ?? "", LongestLine)),
    };

    /// <summary>
    /// A missing or unreadable buffer gives an empty description, whose absent values Speaker turns
    /// into 0: the line is still shown.
    /// </summary>
    static ExtendedChatMessageData Description(byte[]? buffer) => NetMessage.DecodeProto<ExtendedChatMessageData>(buffer ?? []) ?? new();

    /// <summary>
    /// Goes out with each line and also describes the user in OnSent, so the sender's copy is built
    /// from the same values that others receive. A member_type is sent only while the membership
    /// holds.
    /// </summary>
    static ExtendedChatMessageData OwnDescription() => new()
    {
        member_type = User.IsMember ? Self.member_type : 0,
        occupation = Self.occupation,
        gender = Self.gender,
        ai_certification = Self.ai,
        amateur_certification = Self.ye6,
    };

    /// <summary>
    /// Both names are shortened here, so the lists can use them as they are. A non-empty HeadTags
    /// makes GetUserTitleIcon pass over the certification built from occupation, grade, isAI,
    /// gender and isYe6.
    /// </summary>
    static ChatPlayerInfo Speaker(long uid, string? nickname, string? globalName, int grade, ExtendedChatMessageData about, List<ChatHeadTag> badges) => new()
    {
        dwUid = uid,
        szNick = StringHelper.CutName(nickname ?? ""),
        userName = StringHelper.CutName(globalName ?? ""),
        grade = grade,
        occupation = about.occupation ?? 0,
        member_type = about.member_type ?? 0,
        gender = about.gender ?? 0,
        isAI = about.ai_certification ?? 0,
        isYe6 = about.amateur_certification ?? 0,
        HeadTags = [.. badges.Select(badge => badge.image_name)],
    };
}
