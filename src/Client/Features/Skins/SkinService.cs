using proto.skin_svr;

namespace Mochuan.Client.Features.Skins;

/// <summary>The requests of the skin server.</summary>
public static class SkinService
{
    public static Question<GetSkinInfoResponse> RequestGetSkinInfo(Component owner, SKIN_TYPE type, ChessBoardSkinType scene) =>
        Ask<GetSkinInfoRequest, GetSkinInfoResponse>(owner, SkinSvrMessageID.GET_SKIN_INFO, new() { skin_type = (int)type, scene_id = (int)scene });

    public static Question<SelectSkinResponse> SelectSkinRequest(Component owner, SkinInfo skin, ChessBoardSkinType scene) =>
        Ask<SelectSkinRequest, SelectSkinResponse>(
            owner, SkinSvrMessageID.SELECT_SKIN, new() { skin_type = skin.skin_type, skin_id = skin.skin_id, scene_id = (int)scene });

    public static Question<GetUsingSkinResponse> GetUsingSkinRequest(Component owner, Common.RoomKey? room, ChessBoardSkinType scene) =>
        Ask<GetUsingSkinRequest, GetUsingSkinResponse>(owner, SkinSvrMessageID.GET_USING_SKIN, new() { room_key = room, scene_id = (int)scene });

    public static Question<SetOptionsResponse> SetOptionsRequest(Component owner, SKIN_OPTION_ID id, bool isOn, Common.RoomKey room) =>
        Ask<SetOptionsRequest, SetOptionsResponse>(
            owner, SkinSvrMessageID.SET_OPTIONS, new() { option = { new() { skin_option_id = (int)id, value = isOn ? 1 : 0 } }, room_key = room })
            .Saying(reply => StrUtil.GetStr("设置异常,错误码：{0}", reply.result));

    public static Question<GetOptionsResponse> GetOptionsRequest(Component owner) =>
        Ask<GetOptionsRequest, GetOptionsResponse>(owner, SkinSvrMessageID.GET_OPTIONS, new());

    static Question<TReply> Ask<T, TReply>(Component owner, SkinSvrMessageID msgID, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)msgID, request, ServerType.SVR_TYPE_SKIN_SVR);
}
