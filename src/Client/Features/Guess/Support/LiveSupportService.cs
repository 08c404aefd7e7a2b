using support;
using static support.BetGameClientMsgID;

namespace Mochuan.Client.Features.Guess;

/// <summary>Opens the support manager's envelopes. Those for another game than the supported one are dropped.</summary>
public static class LiveSupportService
{
    public static void ProcessSupportSvrMgrRespone(int result, int msgID, byte[]? bytes)
    {
        if (result != 0)
            Log.Error($"ProcessSupportSvrMgrRespone msgID: {msgID} can't reach . error: {result}");
        else if (msgID == (int)SupportSvrMgrClientMsgID.MIT_BET_GAME_MSG
            && NetMessage.DecodeProto<BetGameMsg>(bytes) is { } envelope && GuessData.Inst.IsCurrentRoom(envelope.bet_game_key))
            ProcessRespone(envelope);
    }

    static void ProcessRespone(BetGameMsg envelope)
    {
        var controller = GuessFormController.Inst;
        if (envelope.msg_id == (int)MIT_BET_REQUEST)
            controller.StopWaiting();
        switch ((BetGameClientMsgID)(envelope.msg_id ?? 0))
        {
            case MIT_STAGE_SUPPORT_STATE_NOTIFY when Read<StageSupportStateNotify>() is { stage_support_count_down: { } state }:
                controller.GuessCountDownNotify(state);
                break;
            case var id when envelope.result is not (0 or null):
                Log.Error($"ProcessRespone msgID: {id:D} type: {id} can't reach . error: {envelope.result}");
                IShell.Inst.TellRefusal(envelope.result);
                break;
            case MIT_BET_REQUEST when Read<BetResponse>() is { } reply:
                controller.ReceiveSupportSuccess(reply);
                break;
            case MIT_BET_NOTIFY when Read<BetNotify>() is { } notice:
                controller.ReceiveBetNotify(notice);
                break;
            case MIT_BET_INFO_REQUEST when Read<BetInfoResponse>() is { } info:
                if (info.result == 0)
                    controller.ReceiveBetInfo(info);
                else
                    IShell.Inst.TellRefusal(info.result);
                break;
            case MIT_BET_RESULT_NOTIFY when Read<BetResultNotify>() is { } award:
                GuessAwardController.GuessAwardResult(award, envelope.bet_game_key);
                break;
        }

        T? Read<T>() where T : class, IExtensible => NetMessage.DecodeProto<T>(envelope.data ?? []);
    }
}
