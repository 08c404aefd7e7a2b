using proto.game_match;
using static proto.game_match.GameMatchMessageID;
using MatchType = proto.game_match.MatchType;

namespace Mochuan.Client.Features.Lad;

/// <summary>Takes the match server's replies and pushes, and leads to the screen that each calls for.</summary>
static class LADSvrService
{
    static EventViewSceneBase? Screen => SceneMgr.Inst.CurrentScene;

    public static void LADSvrServiceProcess(int result, int msgid, byte[]? bytes)
    {
        var id = (GameMatchMessageID)msgid;
        var mayHaveBegun = id is GMS_START_AUTO_MATCH_REQUEST or GMS_CREATE_INVITE_ROOM_REQUEST or GMS_ENTER_INVITE_ROOM_REQUEST or GMS_START_INVITE_ROOM_REQUEST;
        if (mayHaveBegun)
            Ring.Close();
        if (result != 0)
        {
            Log.Error($"LADSvrService LADSvrServiceProcess msgID: {id} result: {result}");
            // The server may have done it all the same.
            if (mayHaveBegun)
                AskForStatus(UserSession.Current);
            return;
        }
        switch (id)
        {
            case GMS_FETCH_FIELD_CFG_REQUEST when NetMessage.DecodeProto<FetchFieldCfgResponse>(bytes) is { result: 0 } reply:
                LADChoiceData.Inst.SetFields(reply.fields);
                Msgs.Inst.Fire(eEventType.LADCHOICEVIEW_REFRESH);
                break;
            case GMS_START_AUTO_MATCH_REQUEST when NetMessage.DecodeProto<StartAutoMatchResponse>(bytes) is { } reply:
                // The waiting page also asks by itself, and who has cancelled the wait since is back in the lobby.
                if (reply is { result: 0, match_status: { } waiting })
                    Wait(waiting, isWaitedFor: World.Current.IsAsked || Screen is not LADChoiceView);
                else if (Screen is not QustionGamingView)
                    NewAlert.ShowAlert(StrUtil.GetStr("系统繁忙请稍后再试"), AlertType.Ok);
                break;
            case GMS_CREATE_INVITE_ROOM_REQUEST when NetMessage.DecodeProto<CreateInviteRoomResponse>(bytes) is { } reply:
                if (reply.result == 0)
                    OnFriendRoom(reply.match_status);
                else
                    NewAlert.ShowAlert(StrUtil.GetStr("创建邀请房失败，请稍后重试") + reply.result, AlertType.Ok);
                break;
            case GMS_ENTER_INVITE_ROOM_REQUEST when NetMessage.DecodeProto<EnterInviteRoomResponse>(bytes) is { } reply:
                if (reply.result is 0 or null)
                    OnFriendRoom(reply.match_status);
                else
                    NewAlert.ShowAlert(WhyNotEntered(reply.result), AlertType.Ok);
                break;
            case GMS_START_INVITE_ROOM_REQUEST when NetMessage.DecodeProto<StartInviteRoomResponse>(bytes) is { result: not (0 or null) }:
            case GMS_QUIT_INVITE_ROOM_REQUEST when World.Current.IsAsked && NetMessage.DecodeProto<QuitInviteRoomResponse>(bytes) is { result: not 0 }:
                NewAlert.ShowAlert(StrUtil.GetStr("系统繁忙请稍后再试"), AlertType.Ok);
                break;
            case GMS_QUIT_INVITE_ROOM_REQUEST when World.Current.IsAsked:
                LADChoiceView.Open();
                break;
            // It may be the room that he has given up, and then entered again.
            case GMS_QUIT_INVITE_ROOM_REQUEST when Screen is LADInviteView room:
                AskForStatus(room);
                break;
            case GMS_MATCH_STATUS_CHANGE_NOTIFY:
                OnFriendRoom(NetMessage.DecodeProto<MatchStatusChangeNotify>(bytes)?.match_status);
                break;
            case GMS_MATCH_RESULT_NOTIFY when NetMessage.DecodeProto<MatchResultNotify>(bytes) is { result: 0 or null } formed:
                OnFormed(formed.match_type, formed.room_id ?? 0, formed.server_id ?? 0);
                break;
        }
    }

    static void OnFormed(MatchType? type, int room, int server)
    {
        if (type == MatchType.E_MatchType_LDVS_MANUAL || Screen is LADMatchView)
        {
            ZadaruvQustionGameSvrCommand.EnterRoomRequest(room, server);
            return;
        }
        // Who has cancelled the wait just before does not race: the others do so without him.
        (ZadaruvQuestionData.Inst.RoomID, ZadaruvQuestionData.Inst.SvrID) = (room, server);
        ZadaruvQustionGameSvrCommand.ExitRoomRequest();
    }

    /// <param name="owner">What the answer is for: who has left the page where he waited must not be called back to it.</param>
    public static async void AskForStatus(Component owner)
    {
        // The client looks by itself, though a click of the user's may have failed just before.
        if (await LADSvrCommand.QueryStatuesRequest(owner).Quietly() is { Reply: { } reply })
            OnStatus(reply.match_status);
    }

    static string WhyNotEntered(int? result) => result switch
    {
        PlayErrors.BattleRoomGone => StrUtil.GetStr("房间已关闭。"),
        PlayErrors.BattleRoomFull => StrUtil.GetStr("房间已满。"),
        _ => StrUtil.GetStr("进房失败") + result,
    };

    static void OnStatus(MatchStatus? status)
    {
        switch (status)
        {
            case null when Screen is LADInviteView:
                LADChoiceView.Open(StrUtil.GetStr("房间已关闭。"));
                break;
            case null when Screen is LADMatchView waiting:
                waiting.AskAgain();
                break;
            case { match_type: MatchType.E_MatchType_LDVS_MANUAL, room_info.status: MatchRoomStatus.E_MRS_Cancel }:
                LADChoiceView.Open(StrUtil.GetStr("邀请房超时已取消。"));
                break;
            case { match_type: MatchType.E_MatchType_LDVS_MANUAL }:
                OnFriendRoom(status);
                break;
            case { match_type: MatchType.E_MatchType_LDVS_AUTO, room_info.status: MatchRoomStatus.E_MRS_Cancel }:
            case { match_type: MatchType.E_MatchType_LDVS_AUTO, room_info.status: MatchRoomStatus.E_MRS_Matching } when Screen is not LADMatchView:
                Wait(status);
                break;
        }
    }

    static void Wait(MatchStatus status, bool isWaitedFor = true)
    {
        if (!isWaitedFor || !AppUIManager.Inst.IsWaitedFor)
        {
            // Who has gone on meanwhile must not be called into a battle.
            World.Current.RunFor(Push.Other, LADSvrCommand.CancelAutoMatchRequest);
            return;
        }
        LADChoiceData.Inst.SetMatch(status);
        if (Screen is LADMatchView view)
            view.Reset();
        else
            AppUIManager.Inst.CreatSceneUI(SceneType.LADMatchScene);
    }

    static void OnFriendRoom(MatchStatus? status)
    {
        if (status is not { match_type: MatchType.E_MatchType_LDVS_MANUAL, room_info: { } room })
            return;
        var data = LADInviteData.Inst;
        if (room.status == MatchRoomStatus.E_MRS_Cancel && room.owner_uid == UserInfoData.Inst.Self.uid)
            return;
        data.SetLADInviteInfo(room, (status.time_out_ms ?? 0) / 1000);
        if (room.status == MatchRoomStatus.E_MRS_Cancel)
            LADChoiceView.Open(data.HostName + StrUtil.GetStr(" 已取消死活题对战邀请"));
        else if (!AppUIManager.Inst.IsWaitedFor)
            World.Current.RunFor(Push.Other, LADSvrCommand.ExitInviteRoomRequest);
        else if (room.status == MatchRoomStatus.E_MRS_Matching && Screen is LADInviteView)
            Msgs.Inst.Fire(eEventType.LADInviteRoom_Enter);
        else if (room.status == MatchRoomStatus.E_MRS_Matching)
            AppUIManager.Inst.CreatSceneUI(SceneType.LADInviteScene);
    }
}
