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
        }
    }
}
