using orlen;

namespace Mochuan.Client.Features.Ai;

/// <summary>Exchanges coins for AI points and says how it went, also when the window has closed meanwhile.</summary>
public sealed class QivExchangeController : SessionSingleton<QivExchangeController>
{
    static readonly Dictionary<int, string> ErrorTexts = new()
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
        var reply = await QivExchangeService.MoneyExchangeOrlenScoreRequest(this, points);
        // Also without an answer: the exchange may have taken place.
        NewOrlenScoreController.Inst.RequestAll();
        UserInfoData.Inst.UpdateSelfInfo();
        if (reply is null)
            Tips.TellNoAnswer();
        else if (reply.result is { } code and not 0)
            Tips.Show(ErrorTexts.TryGetValue(code, out var error) ? StrUtil.GetStr(error) : StrUtil.GetStr("操作异常，错误码：{0}", code));
        else if (SuccessTexts.ElementAtOrDefault(reply.partial_exchange_reason ?? 0) is { } success)
            Tips.Show(StrUtil.GetStr(success, reply.exchanged_score ?? 0));
        return reply is { result: 0 or null };
    }
}
