using proto.online_push;

namespace Mochuan.Client.App;

/// <summary>Shows what the operators have to say to everybody who is online.</summary>
public static class OnlinePushSvrService
{
    const double ToastSeconds = 1.6;

    public static void OnlinePushSvrServiceProcess(int result, int msgID, byte[]? bytes)
    {
        if (result != 0 || msgID != (int)ClientMessageID.DIALOG_MESSAGE_NOTIFY)
            return;
        if (NetMessage.DecodeProto<DialogMessageNotify>(bytes) is not { duration_s: { } seconds } push)
            return;
        Log.Info($"DialogMessageNotify type: {push.type} time: {seconds} title: {push.title} content: {push.msg}");
        switch (push.type)
        {
            case DialogType.DialogType_Model when seconds < 1:
                BaseBox.Destroy();
                // What the opponent asks stays open below it.
                NewAlert.ShowAlert(push.msg, AlertType.Ok, _ => Confirmed(push));
                break;
            case DialogType.DialogType_Model:
                Tips.Show(StrUtil.GetStr(push.msg), TipsShowTypeEnum.Countdown_Normal, seconds);
                break;
            case DialogType.DialogType_Modeless:
                Tips.Show(StrUtil.GetStr(push.msg), countdownTime: ToastSeconds);
                break;
        }
    }

    static void Confirmed(DialogMessageNotify push)
    {
        if (push.closed_act.FirstOrDefault() == ActionType.ActionType_LogOut)
            QLoginController.Inst.LogOut();
    }
}
