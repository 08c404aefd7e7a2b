using proto.game_ldvs_record;

namespace Mochuan.Client.Features.Lad;

/// <summary>Takes the user's battle record when the server pushes it.</summary>
static class GameLdvsRecordService
{
    /// <summary>Has no name among the server's message ids.</summary>
    const int RecordNotify = 1007;

    public static void GameLdvsRecordServiceProcess(int result, int msgid, byte[]? bytes)
    {
        if (result == 0 && msgid == RecordNotify)
            LADChoiceData.Inst.SetRecord(NetMessage.DecodeProto<GetRecordInfoResponse>(bytes));
    }
}
