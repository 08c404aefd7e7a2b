using proto.game_ldvs_mgr;
using proto.game_match;
using static proto.game_match.GameMatchMessageID;

namespace Mochuan.Client.Features.Lad;

/// <summary>Requests to the server that brings a battle's players together. Most replies go to <see cref="LADSvrService"/>.</summary>
static class LADSvrCommand
{
    static string RoomKey => LADInviteData.Inst.RoomKey;

    /// <summary>Whether the user waits for a battle.</summary>
    public static Question<QueryStatuesResponse> QueryStatuesRequest(Component owner) =>
        ChannelMgr.Inst.Ask<QueryStatuesRequest, QueryStatuesResponse>(owner, (int)GMS_QUERY_STATUES_REQUEST, new(), ServerType.SVR_TYPE_GAME_MATCH);

    public static void FecthGameConfig() => Send(GMS_FETCH_FIELD_CFG_REQUEST, new FetchFieldCfgRequest());

    public static void AutoMatchRequest(int id) => SendBusy(GMS_START_AUTO_MATCH_REQUEST, new StartAutoMatchRequest { field_id = id });

    public static void CancelAutoMatchRequest() => Send(GMS_STOP_AUTO_MATCH_REQUEST, new StopAutoMatchRequest());

    public static void CreateInviteRoomRequest() =>
        SendBusy(GMS_CREATE_INVITE_ROOM_REQUEST, new CreateInviteRoomRequest { rule = LADInviteData.Inst.GetLADInviteRule() });

    public static void EnterInviteRoomRequest(string key) => SendBusy(GMS_ENTER_INVITE_ROOM_REQUEST, new EnterInviteRoomRequest { match_key = key });

    public static void ExitInviteRoomRequest() => Send(GMS_QUIT_INVITE_ROOM_REQUEST, new QuitInviteRoomRequest { match_key = RoomKey });

    public static void StartInviteRoomRequest() => SendBusy(GMS_START_INVITE_ROOM_REQUEST, new StartInviteRoomRequest { match_key = RoomKey });

    /// <summary>Goes to the battles' manager.</summary>
    public static Question<GetPlayerCountResponse> GetPlayerCountRequest(Component owner) =>
        ChannelMgr.Inst.Ask<GetPlayerCountRequest, GetPlayerCountResponse>(
            owner, (int)LDVSGameMgrMessageID.LDVS_MGR_GET_PLAYER_COUNT, new(), ServerType.SVR_TYPE_GAME_LDVS_MGR);

    /// <summary>The reply takes the ring away.</summary>
    static void SendBusy<T>(GameMatchMessageID id, T request) where T : class, IExtensible
    {
        if (World.Current.IsAsked)
            Ring.Show(ChannelMgr.OutOfTime);
        Send(id, request);
    }

    static void Send<T>(GameMatchMessageID id, T request) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)id, request, ServerType.SVR_TYPE_GAME_MATCH);
}
