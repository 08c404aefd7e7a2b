/*
 * Turns one match record into the texts of a list row, worked out anew at each reading; missing
 * fields fall back to zero or empty text.
 */
using user_info_panel_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>An earlier game in the list beside the players' records.</summary>
public sealed class HistoryRow(HistoryMatchInfo game)
{
    const long FirstMillisecondStamp = 100_000_000_000;

    /// <summary>
    /// Stamps come in seconds or milliseconds, told apart by size: 1,700,000,000,000 is above the
    /// limit and is divided by 1000, while 1,700,000,000 is passed on as it is. Nothing, zero or
    /// less gives no date.
    /// </summary>
    public string Date => (game.date_time ?? 0) switch
    {
        <= 0 => "",
        > FirstMillisecondStamp and var stamp => UtilityTools.ChangeTimeStampToYMD(stamp / 1000),
        var stamp => UtilityTools.ChangeTimeStampToYMD(stamp),
    };

    public string Winner => UserInfoHelp.GetUserShowName(game.winner_country ?? 0, game.winner_nickname ?? "", game.winner_username ?? "");

    public string Grade => UIHelper.GetGradeString(game.winner_grade ?? 0);

    public string Color => game.result_type switch
    {
        1 => StrUtil.GetStr("执黑"),
        2 => StrUtil.GetStr("执白"),
        _ => "",
    };

    /// <summary>How the game was won, or by how much.</summary>
    public string Result => (game.result_value ?? 0) switch
    {
        < Game.Disconnected => "",
        var points => UIHelper.WonBy(points) ?? UIHelper.Margin(points, game.chinese_rule is > 0),
    };

    public string Rounds => game.total_round is > 0 and var rounds ? StrUtil.GetStr("{0}手", rounds) : "";
}
