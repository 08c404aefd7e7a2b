using Mochuan.Client.Features.Ai;
using proto.game;

namespace Mochuan.Client.Features.Live;

/// <summary>The quick report's figures and its words for the result.</summary>
public static class ReportFigures
{
    /// <summary>Up to a hundred supporters are shown as they are counted, more as percent.</summary>
    public static (int White, int Black) Support(int white, int black) => ((long)white + black) switch
    {
        0 => (50, 50),
        <= 100 => (white, black),
        var all => ((int)(white * 100L / all), 100 - (int)(white * 100L / all)),
    };

    public static string Percent(double value) => value.ToString("0.#", CultureInfo.InvariantCulture);

    public static string Result(Game game)
    {
        var (blackWon, points) = (game.winner == StoneColor.SC_BLACK, game.wonPoints);
        return (ENGameEndReason)game.winReason switch
        {
            _ when game.resultDesc.Length > 0 => StrUtil.GetStr(game.resultDesc),
            _ when game.winner == StoneColor.SC_NONE => StrUtil.GetStr("和棋"),
            _ when game.winner is not (StoneColor.SC_BLACK or StoneColor.SC_WHITE) => "",
            ENGameEndReason.EER_OPP_OVERTIME => StrUtil.GetStr(blackWon ? "白超时负" : "黑超时负"),
            ENGameEndReason.EER_OPP_RESIGN => StrUtil.GetStr(blackWon ? "黑中盘胜" : "白中盘胜"),
            ENGameEndReason.EER_OPP_OFFLINE_TIMEOUT => StrUtil.GetStr(blackWon ? "白掉线负" : "黑掉线负"),
            ENGameEndReason.EER_CHIZI_FORCE => StrUtil.GetStr(blackWon ? "黑吃子胜" : "白吃子胜"),
            _ when points is >= 0 and < 100 => UIHelper.GetresultDesc((int)game.winner),
            _ => new LiveResultResponse(game.winner, points < -2 ? Game.Resigned : points).Describe(game),
        };
    }

    /// <summary>The chances of whoever moved at the latest position that the AI has seen; empty where it has seen none.</summary>
    public static string Chances(EachRoundBlackWinRate rates, int moves)
    {
        for (var index = moves - 1; index >= 0; index--)
            if (rates.GetBlackWinRateByRound(index) is { ThisRoundColor: var side and not StoneColor.SC_NONE } rate)
                return StrUtil.GetStr(
                    "{0}胜率{1}%",
                    CandidateText.GetColorDesc(side),
                    Percent(rates.GetThisRoundOrLenEvaluate(index)?.winPercent ?? rate.WinPercent(side)));
        return "";
    }
}
