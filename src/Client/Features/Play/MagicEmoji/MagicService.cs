using proto.magic_emoji;

namespace Mochuan.Client.Features.Play;

/// <summary>Speaks with the magic-emoji server about the user's game.</summary>
public sealed class MagicService : SessionSingleton<MagicService>
{
    /// <summary>A player of the user's game has thrown an emoji: who, and which.</summary>
    public event Action<PlayerSide, EMOJI_ID>? Thrown;

    public Question<GetMagicEmojiInfoResponse> RequestMagicEmojiList(Component owner) =>
        ChannelMgr.Inst.Ask<GetMagicEmojiInfoRequest, GetMagicEmojiInfoResponse>(
            owner, (int)MagicEmojiMessageID.GET_MAGIC_EMOJI_INFO, new(), ServerType.SVR_TYPE_MAGIC_EMOJI);

    public Question<SendMagicEmojiResponse> RequestSendMagicEmoji(Component owner, int? emoji) =>
        ChannelMgr.Inst.Ask<SendMagicEmojiRequest, SendMagicEmojiResponse>(
            owner,
            (int)MagicEmojiMessageID.SEND_MAGIC_EMOJI,
            new() { room_key = GameSvrMgr.Inst.GetRoomKey().TransferRoomKey(), game_no = GameData.Inst.game_no, emoji_id = emoji },
            ServerType.SVR_TYPE_MAGIC_EMOJI).Saying(reply => StringHelper.Either(reply.err_desc, StrUtil.GetStr("发送异常，错误码:{0}", reply.result)));

    public void Process(int result, int msgID, byte[]? bytes)
    {
        if (msgID == (int)MagicEmojiMessageID.MAGIC_EMOJI_NOTIFY
            && NetMessage.DecodeProto<SendMagicEmojiNotify>(bytes) is { room_key: { } room, emoji_id: { } emoji } notice
            && GameSvrMgr.Inst.IsCurrentRoom(room.TransferRoomKey()))
            Thrown?.Invoke(notice.sender_uid == UserInfoData.Inst.Self.uid ? PlayerSide.Own : PlayerSide.Opponent, (EMOJI_ID)emoji);
    }
}
