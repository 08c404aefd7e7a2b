using Mochuan.Client.App;
using Mochuan.Client.Features.Chat;
using proto.friends;
using proto.privatechat;
using static Mochuan.Gallery.Windows;
using ChatInfo = Mochuan.Client.Features.Chat.ChatInfo;

namespace Mochuan.Gallery;

/// <summary>Friends, private and hall chat, red packets and complaints.</summary>
static class ChatSamples
{
    const long Evening = 1_773_407_160;

    static readonly string[] Names = ["半山灯火", "云在青天", "小满", "Matsukaze of the very long name", "石上清泉", "一灯如豆", "한강물결", "松下童子", "听雨僧庐"];

    static readonly string[] Talk =
        ["多谢指教", "今天这盘右上角的劫，我是不是开早了？", "有一点。先在下边补一手，劫材就是你多了。", "难怪，回去再摆一摆 /长考", "晚上八点再来一盘？", "好，到时我邀请你 /大笑 /\"抱拳"];

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["chat-friends"] = () => OpenFriends(FriendView.Follows).Friends.TakePage(0, [.. Names.Select(Friend)]),
        ["chat-friends-empty"] = () => OpenFriends(FriendView.Follows).Friends.TakePage(0, []),
        ["chat-conversations"] = () => OpenFriends(FriendView.Conversations),
        ["chat-notices"] = () => OpenFriends(FriendView.Notices),
        ["chat-private"] = ShowPrivateChat,
        ["chat-hall"] = ShowHall,
        ["chat-hall-empty"] = () => Open(new ChatHallPanel()),
        ["chat-complaint"] = () => Open(new ComplaintView(1, Names[0])),
        ["chat-moderator"] = () => Open(new CallWebMasterFguiView(() => { })),
        ["chat-packet-banner"] = () => QivRedPacketController.Inst.ShowBanner(Packet),
        ["chat-packet-send"] = () => QivRedPacketController.ShowSendRedPacket(0, isNewFrame: false),
        ["chat-packet-sealed"] = () => Open(new ReceiveRedPacketView(Packet, RedPacketState.Waiting)),
        ["chat-packet-opened"] = ShowShares,
        ["chat-notice-details"] = () => Open(new SystemNoticeDetailPanel(Notices)),
    };

    static PostedRedPacket Packet => new(1, 0, 8888, 8, "恭喜发财，大吉大利", PostedRedPacket.SenderOf(1, Names[0], Names[0], 86, 20), Avatar(0));

    static List<proto.system_notice.Notice> Notices =>
    [
        new() { type_name = StrUtil.GetStr("红包退回"), time = Evening, notice_content = StrUtil.GetStr("您的红包已过期，剩余的{0}墨币已退回。", 600) },
        new() { type_name = StrUtil.GetStr("系统通知"), time = Evening - 9000, notice_content = StrUtil.GetStr("举报已记录在本机。练习服务没有人工网管。") },
    ];

    static string Avatar(int index) => $"ui://CommonRes/avatar_{index + 1}";

    static TargetInfo Partner(int index) =>
        new() { uid = index + 1, nickname = Names[index], globalname = Names[index], avator_url = Avatar(index), grade = 22 };

    static FollowUserInfo Friend(string name, int index)
    {
        int[] states = [2, 2, 3, 2, 1, 1, 0, 0, 0];
        var friend = new FollowUserInfo
        {
            base_info = new() { uid = index + 1, nickname = name, username = name, grade = 19 + index % 5, gender = index % 2, avatar_url = Avatar(index) },
            state = states[index],
            is_follow = 1,
        };
        if (states[index] > 1)
            friend.state_info.Add(new() { room_key = new() });
        return friend;
    }

    static FriendView OpenFriends(int tab)
    {
        var view = Open(new FriendView(tab));
        foreach (var (index, text) in Talk.Index())
            ShortMessageData.Inst.Receive(Partner(index), new() { chat_id = index, content = text, time = Evening - index * 9000 });
        SystemNoticesData.Inst.SetList(Notices, unread: tab == FriendView.Notices ? 0 : 1);
        return view;
    }

    static void ShowPrivateChat()
    {
        ShortMessageData.Inst.MessagesWith(1).AddRange(Talk.Select((text, index) => new proto.privatechat.ChatInfo
        {
            chat_id = index,
            sender = index % 3 == 2 ? UserInfoData.Inst.Self.uid : 1,
            content = text,
            time = Evening + index / 4 * 66_960,
        }));
        Open(new PrivateChatView(1, Names[0], Avatar(0))).ShowPartner(Partner(0));
        Press.Button("MoreBtn");
    }

    static void ShowHall()
    {
        foreach (var (index, text) in Talk.Index())
            ChatHallController.Inst.SettleHallDetailInfoData(new()
            {
                iType = ChatInfo.Type.Text,
                m_chatPlayerInfo = new() { dwUid = index + 1, szNick = Names[index], member_type = index % 3 },
                msg_content = QivChatHelp.DecodeRichText(text),
            });
        ChatHallController.Inst.SettleHallDetailInfoData(Packet.Line());
        (UserInfoData.Inst.Self.member_type, UserInfoData.Inst.Self.member_end_date) = (1, int.MaxValue);
        Open(new ChatHallPanel());
        Press.Button("EmojiBtn");
    }

    static void ShowShares()
    {
        var page = new proto.RTL_RedPacketWaterBillInfo { red_id = Packet.Id };
        page.redpacket_packet.AddRange(Names.Take(6).Select((name, index) => new proto.RedPacketWaterBill
        {
            username = name,
            snmoney = 1688 - index * 231,
            birth_time = Evening,
            user_info = new() { uid = UserInfoData.Inst.Self.uid + index },
        }));
        Open(new ReceiveRedPacketView(Packet, RedPacketState.Grabbed)).TakePage(page);
    }
}
