using LegacyQivwq;
using proto;

namespace Mochuan.Client.Features.Ai;

public sealed partial class OrlenData
{
    /// <summary>How many requests wait before that for a recommendation, by its record and the moves before it.</summary>
    readonly Dictionary<(long chessId, int handNum), int> waiteNum = [];

    /// <summary>Asks how far a recommendation has got in the older server's queue.</summary>
    /// <param name="hand">The number of the move to be found.</param>
    public async Task<int> SetWaiteNum(long qipuId, int hand)
    {
        var answer = await LegacyTCPService.Inst.Ask<QueuePosReq, QueuePosResp>(
            this, MsgTypeID.MTID_CS_RECOMMENDPOS, MsgTypeID.MTID_SC_RECOMMENDPOS, new() { qipu_id = qipuId, hand = hand });
        if (answer.Reply is { } reply)
            waiteNum[(reply.qipu_id ?? qipuId, (reply.hand ?? hand) - 1)] = reply.pos ?? 0;
        return GetQueenPos(qipuId, hand - 1);
    }

    /// <summary>The place in the queue, from 1, of the recommendation after so many moves.</summary>
    public int GetQueenPos(long chessId, int handNum) => waiteNum.GetValueOrDefault((chessId, handNum)) + 1;
}
