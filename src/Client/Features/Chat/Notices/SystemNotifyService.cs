using proto.system_notice;
using static proto.system_notice.SYSTEM_NOTICE_MSG_ID;

namespace Mochuan.Client.Features.Chat;

/// <summary>Takes the pushes of the notice server.</summary>
public static class SystemNotifyService
{
    public static void SystemNotifyServiceProcess(int result, int msgID, byte[]? bytes)
    {
        if (result != 0)
        {
            Log.Error($"SystemNotifyService msgID: {(SYSTEM_NOTICE_MSG_ID)msgID} result: {result}");
            return;
        }
        switch ((SYSTEM_NOTICE_MSG_ID)msgID)
        {
            case MTID_SYSTEM_NOTICE_PUSH
                when NetMessage.DecodeProto<SystemNoticePush>(bytes) is { target_uid: not null, system_notice_type: not null, system_notice_num: { } unread }:
                SystemNoticesData.Inst.SetUnread(unread);
                break;
            case MTID_NOTICE_LOBBY_NOTIFY when NetMessage.DecodeProto<NoticeLobbyNotify>(bytes) is { } notice:
                LobbyNotices.Add(notice);
                break;
            case MTID_LOBBY_CHAT_TRUMPET_ANNOUNCEMENT_NOTIFY when NetMessage.DecodeProto<LobbyChatTrumpetAnnouncementNotify>(bytes) is { } announcement:
                LobbyNotices.Add(announcement);
                break;
            case MTID_SYSTEM_MESSAGE_NOTIFY when NetMessage.DecodeProto<SystemMessageNotify>(bytes) is { message: { } message } told:
                if (told.type is 0 or null)
                    NewAlert.ShowAlert(message);
                else if (told.type == 1)
                    Tips.Show(message);
                break;
            case FLY_CUTTER_SCORE_NOTIFY when NetMessage.DecodeProto<FlyCutterRoomScoreNotify>(bytes) is { } score:
                Msgs.Inst.Fire(eEventType.FLY_CUTTER_ROOM_SCORE_NOTIFY, score);
                break;
            case ENTER_FLY_CUTTER_ROOM_SFX_NOTIFY when NetMessage.DecodeProto<EnterFlyCutterRoomSfxNotify>(bytes) is { } entrance:
                Msgs.Inst.Fire(eEventType.ENTER_FLY_CUTTER_ROOM_ANMIATION, entrance);
                break;
            // The one award of a stage reads as a list of one.
            case MTID_SC_SYS_AWARD_BROADCAST or MTID_SC_SYS_AWARD_BET_STAGE_BROADCAST when NetMessage.DecodeProto<SysAwardBroadcast>(bytes) is { } awards:
                NewFrameChatManage.Inst.AwardBroadcast(awards);
                break;
        }
    }
}
