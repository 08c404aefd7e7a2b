namespace Mochuan.Client.Features.Modes;

/// <summary>Chooses between the counting game and the capture game against the AI.</summary>
public static class SelectAiType
{
    public static void Show(Action<ChessRule> callBack) => SelectAiRule.Show(
        StrUtil.GetStr("对局类型"),
        index => callBack(index == 0 ? ChessRule.CHINA : ChessRule.CHIZI),
        [StrUtil.GetStr("数子"), StrUtil.GetStr("吃子")],
        chosen: 0);
}
