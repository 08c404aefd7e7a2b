using Mochuan.Client.Features.AiCoach;

namespace Mochuan.Client.Features.Play;

/// <summary>Explains the claim of a win before the first one is made.</summary>
/// <param name="admitWinMonthLimit">How many claims a month the membership grants; 0 for none.</param>
public sealed class AiCoachWinSendView(int admitWinMonthLimit, Action onConfirmAdmitWin) : AiCoachCardView(
    StrUtil.GetStr("请对方提前结束对局？"),
    admitWinMonthLimit > 0 ? StrUtil.GetStr("每月{0}次，对方同意才消耗", admitWinMonthLimit) : "",
    StrUtil.GetStr("认赢"),
    onConfirmAdmitWin);
