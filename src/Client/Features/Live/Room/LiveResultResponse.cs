using Mochuan.Client.Features.Play;

namespace Mochuan.Client.Features.Live;

/// <summary>How a watched game has ended.</summary>
/// <param name="Winner">None for a draw; invalid where nobody knows the result.</param>
/// <param name="Points">In hundredths; a negative value is a reason, such as <see cref="Game.Resigned"/>.</param>
/// <param name="Verdict">Where the AI has decided the game.</param>
public sealed record LiveResultResponse(StoneColor Winner, int Points, AiVerdict? Verdict = null)
{
    /// <summary>A game that does not count has no result, though its message names none of the two as one of a draw does.</summary>
    public static StoneColor WinnerOf(int? winner, int? reason) =>
        reason == (int)proto.game.ENGameEndReason.EER_INVALIDGAME_ROUNDNUM_TOO_SMALL ? StoneColor.SC_INVALID : (StoneColor)(winner ?? 0);

    /// <summary>The result in words; empty where there are none for it.</summary>
    public string Describe(Game game)
    {
        var blackWon = Winner == StoneColor.SC_BLACK;
        return Points switch
        {
            _ when Winner == StoneColor.SC_NONE => StrUtil.GetStr("和棋"),
            _ when Winner == StoneColor.SC_INVALID => StrUtil.GetStr("对局已结束"),
            _ when Winner > StoneColor.SC_WHITE || Winner < StoneColor.SC_NONE => "",
            > 0 when game.rule.IsChinaRule => blackWon
                ? UIHelper.CountedText("黑胜{0}子", "黑胜{0}目", Points / 100f)
                : UIHelper.CountedText("白胜{0}子", "白胜{0}目", Points / 100f),
            > 0 => StrUtil.GetStr(blackWon ? "黑胜{0}目" : "白胜{0}目", Points / 100f),
            Game.Resigned when Verdict is var (rate, lead) =>
                StrUtil.GetStr(blackWon ? "AI判棋（黑胜 {0}% +{1}子）" : "AI判棋（白胜 {0}% +{1}子）", rate, UIHelper.Lead(lead)),
            Game.Resigned => StrUtil.GetStr(blackWon ? "黑中盘胜" : "白中盘胜"),
            Game.TimedOut => StrUtil.GetStr(blackWon ? "白超时负" : "黑超时负"),
            Game.Disconnected => StrUtil.GetStr(blackWon ? "白掉线负" : "黑掉线负"),
            Game.Captured => StrUtil.GetStr(blackWon ? "黑吃子胜" : "白吃子胜"),
            _ => "",
        };
    }
}
