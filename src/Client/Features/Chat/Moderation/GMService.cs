using proto.gm;
using static proto.gm.MsgTypeID;

namespace Mochuan.Client.Features.Chat;

/// <summary>Takes what the game masters' server says.</summary>
public static class GMService
{
    public static void GMServiceProcess(int result, int msgID, byte[]? bytes)
    {
        if (result != 0)
            return;
        switch ((MsgTypeID)msgID)
        {
            case MTID_GM_USER_COMPLAINT_REQUEST when NetMessage.DecodeProto<UserComplaintResponse>(bytes) is { } outcome:
                OnComplaint(outcome);
                break;
            case MTID_GM_MESSAGE_NOTIFY when NetMessage.DecodeProto<GmMessageNotify>(bytes) is { msg: { Length: > 0 } message }:
                NewAlert.ShowAlert(message, AlertType.Ok, title: StrUtil.GetStr("系统通知"));
                break;
        }
    }

    /// <summary>Opens a private chat with a game master who is online.</summary>
    /// <param name="owner">The page that the call was made from: once it has closed, no chat opens.</param>
    public static async void CallGameMaster(Component owner)
    {
        if (await GMsvrCommand.GetOnlineGmRequest(owner) is not { Reply.gm_user_info: { uid: { } uid } master })
            return;
        var name = UserInfoHelp.GetUserShowName(master.country ?? 0, master.nickname ?? "", master.englishname ?? "");
        QivChatHelp.OpenPrivateChat(uid, name, master.avatar_url ?? "");
    }

    static void OnComplaint(UserComplaintResponse outcome)
    {
        WindowManger.Inst.Find<CallWebMasterFguiView>()?.Close();
        if (outcome.error_code == 0)
        {
            // A service without moderators says so.
            NewAlert.ShowAlert(StringHelper.Either(outcome.error_msg, StrUtil.GetStr("您已成功举报，请等待网管处理")), AlertType.Ok);
            return;
        }
        Log.Error($"UserComplaintResponse error_code: {outcome.error_code}");
        if (GameConfigMgr.Inst.CallGMShowResult == 1 && outcome.error_msg is { Length: > 0 } why)
            Tips.Show(why);
    }
}
