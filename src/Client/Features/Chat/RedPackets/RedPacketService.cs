/*
 * Turns the notice of a red packet into a chat line: Process decodes it, builds a PostedRedPacket
 * and passes its line to IOSChatHallController, which may still hide it.
 */
using proto.pc_redpacket_adaptor;

namespace Mochuan.Client.Features.Chat;

/// <summary>Takes the announcements of red packets in the newer live rooms.</summary>
public static class RedPacketService
{
    public static void Process(int result, int msgID, byte[]? bytes)
    {
        // A notice without a room id or a sender is dropped, and so is one for a room other than
        // the live room held now.
        if (result != 0 || msgID != (int)EN_REDPACKET_MSGID.MTID_RED_PACKET_NOTIFY
            || NetMessage.DecodeProto<RedPacketNotify>(bytes) is not { room_key.room_id: { } room, sender_info: { } from } notice
            || room != RoomManage.getLiveRoom.Key.room_id)
            return;
        var packet = new PostedRedPacket(
            notice.id ?? 0, room, notice.total_money ?? 0, notice.total_count ?? 0, notice.tips ?? "",
            PostedRedPacket.SenderOf(from.uid, from.nick_name, from.user_name, from.country, from.grade),
            UserInfoHelp.GetUserAvatarUrl(from.uid ?? 0, from.system_avatar_id ?? 0, from.custom_avatar_md5 ?? ""));
        IOSChatHallController.Inst.SettleHallDetailInfoData(packet.Line());
    }
}
