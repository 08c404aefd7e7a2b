using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>What the question server sends unasked.</summary>
static class LADNetEvents
{
    public static void Dispatch(int result, int msgType, byte[]? bytes)
    {
        if (result != 0)
            return;
        switch ((LdqsMessageID)msgType)
        {
            case LdqsMessageID.MID_SC_LDQ_INIT when NetMessage.DecodeProto<LdqInitResp>(bytes) is { } init:
                if (init.errcode is { } code)
                    Log.Error($"MID_SC_LDQ_INIT: errcode {code}");
                else if (init.qlcfg?.rewardcfg is { Count: > 0 } tiers)
                    Ques_lib_cfg.Inst.rewardcfgList = tiers;
                break;
            case LdqsMessageID.MID_SC_ADD_EXERCISE:
                Log.Info($"MID_SC_ADD_EXERCISE: errcode {NetMessage.DecodeProto<AddExamResponse>(bytes)?.errcode}");
                break;
        }
    }
}
