using orlen;

namespace Mochuan.Client.Features.Ai;

/// <summary>Exchanges coins for AI points and says how it went, also when the window has closed meanwhile.</summary>
public sealed class QivExchangeController : SessionSingleton<QivExchangeController>
{
    /// <summary>By the reason why fewer points were given than asked for; the first is for none.</summary>
    static readonly string[] SuccessTexts =
    [
        "兑换成功，已为您兑换{0}分",
        "今日还能兑换{0}分，已全部兑换",
        "积分到达上限，本次兑换{0}分",
        "剩余墨币可兑换{0}分，已全部兑换",
    ];

    /// <summary>The coins that a point costs the signed-in user.</summary>
    public static long ScoreUnitPrice(MoneyExchangeOrlenScoreCfgResponse rule) => (User.IsMember, UserInfoData.Inst.Self.member_type) switch
    {
        (true, 2) => rule.white_gold_exchange_money,
        (true, 1) => rule.gold_exchange_money,
        (false, _) when User.isAnyVip => rule.gold_exchange_money,
        _ => rule.normal_exchange_money,
    } ?? 0;

    /// <summary>True when the points were credited.</summary>
    public async Task<bool> Exchange(int points)
    {
        var answer = await QivExchangeService.MoneyExchangeOrlenScoreRequest(this, points);
        // Also without an answer: the exchange may have taken place.
        NewOrlenScoreController.Inst.RequestAll(ChannelMgr.OutOfTimeInAll);
        UserInfoData.Inst.UpdateSelfInfo();
        if (answer.Reply is { } reply && SuccessTexts.ElementAtOrDefault(reply.partial_exchange_reason ?? 0) is { } success)
            Tips.Show(StrUtil.GetStr(success, reply.exchanged_score ?? 0));
        return answer.Code == 0;
    }
}
