using orlen;
using ProtoBuf;

namespace Mochuan.Client.Features.Ai;

/// <summary>The requests to the server that sells AI points for coins.</summary>
public static class QivExchangeService
{
    public static Awaited<MoneyExchangeOrlenScoreCfgResponse?> MoneyExchangeOrlenScoreCfgRequest(Component owner) =>
        Ask<MoneyExchangeOrlenScoreCfgRequest, MoneyExchangeOrlenScoreCfgResponse>(owner, ClientMsgID.MONEY_EXCHANGE_ORLEN_SCORE_CFG_REQUEST, new());

    public static Awaited<MoneyExchangeOrlenScoreResponse?> MoneyExchangeOrlenScoreRequest(Component owner, int exchangeScore) =>
        Ask<MoneyExchangeOrlenScoreRequest, MoneyExchangeOrlenScoreResponse>(
            owner, ClientMsgID.MONEY_EXCHANGE_ORLEN_SCORE_REQUEST, new() { exchange_score = exchangeScore });

    static Awaited<TReply?> Ask<T, TReply>(Component owner, ClientMsgID id, T request) where T : class, IExtensible where TReply : class, IExtensible, IReply =>
        ChannelMgr.Inst.AskOld<T, TReply>(owner, (int)id, request, ServerType.SVR_TYPE_ORLEN);
}
