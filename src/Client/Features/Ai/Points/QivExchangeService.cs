/*
 * Asks for the exchange prices and makes the exchange itself. Both requests go through Ask, which
 * sends them to the AI server and gives the reply codes their texts.
 */
using orlen;

namespace Mochuan.Client.Features.Ai;

/// <summary>The requests to the server that sells AI points for coins.</summary>
public static class QivExchangeService
{
    /// <summary>
    /// Looked up by reply code in Ask. A code that isn't listed yields null there instead of a
    /// text.
    /// </summary>
    static readonly Dictionary<int, string> Refusals = new()
    {
        [153000] = "兑换澄弈积分扣墨币失败",
        [153001] = "兑换澄弈积分更新数据库失败",
        [153002] = "今日兑换已到上限，明天再来吧",
        [153003] = "澄弈积分已到上限，兑换失败",
        [153004] = "查询澄弈积分失败",
        [153005] = "兑换中，请稍后重试",
        [153006] = "兑换澄弈积分时，查询用户信息失败",
        [153007] = "兑换失败，墨币不足",
    };

    public static Question<MoneyExchangeOrlenScoreCfgResponse> MoneyExchangeOrlenScoreCfgRequest(Component owner) =>
        Ask<MoneyExchangeOrlenScoreCfgRequest, MoneyExchangeOrlenScoreCfgResponse>(owner, ClientMsgID.MONEY_EXCHANGE_ORLEN_SCORE_CFG_REQUEST, new());

    /// <summary>
    /// The reply may grant fewer points than exchangeScore, so callers must read the granted number
    /// from it, as QivExchangeController does.
    /// </summary>
    public static Question<MoneyExchangeOrlenScoreResponse> MoneyExchangeOrlenScoreRequest(Component owner, int exchangeScore) =>
        Ask<MoneyExchangeOrlenScoreRequest, MoneyExchangeOrlenScoreResponse>(
            owner, ClientMsgID.MONEY_EXCHANGE_ORLEN_SCORE_REQUEST, new() { exchange_score = exchangeScore });

    static Question<TReply> Ask<T, TReply>(Component owner, ClientMsgID id, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)id, request, ServerType.SVR_TYPE_ORLEN).Saying(reply =>
            Refusals.TryGetValue(reply.Code, out var text) ? StrUtil.GetStr(text) : null);
}
