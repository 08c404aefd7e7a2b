using proto.online_state;

namespace Mochuan.Online.Net;

/// <summary>Takes the replies of the online-state service.</summary>
public static class OnlineSvrService
{
    /// <param name="svrId">The server that replied.</param>
    public static void OnlineSvrServiceProcess(int result, int msgID, byte[]? bytes, int svrId)
    {
        if (result != 0)
            return;
        switch ((ClientMessageID)msgID)
        {
            case ClientMessageID.LOGIN_REQUEST when NetMessage.DecodeProto<LoginResponse>(bytes) is { } login:
                if (login.result == 0)
                    OnlineSvrCommand.Inst.OnLineSvrId = svrId;
                else
                    Log.Error($"LoginResponse error, errorcode:{login.result}");
                break;
            case ClientMessageID.STATE_REPORT_REQUEST when NetMessage.DecodeProto<StateReportResponse>(bytes) is { result: not 0 } report:
                Log.Error($"StateReportResponse error, errorcode:{report.result}");
                break;
        }
    }
}
