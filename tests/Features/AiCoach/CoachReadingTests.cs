/*
 * Feeds hand-made coach messages to the classes that turn them into words, stones and report
 * figures, and compares the results with fixed values. No client or server is started; the two
 * membership tests set up a TestWorld, and the others call static conversions directly. Times are
 * in seconds and relative to a fixed Now, so results do not depend on the day of the run.
 */
using Mochuan.Client.Features.AiCoach;
using Mochuan.Client.Features.Play;
using proto.ai_coach_svr;
using proto.shop;

namespace Mochuan.Tests.Features.AiCoach;

/// <summary>What a coach's server may send, though the practice service does not.</summary>
public sealed class CoachReadingTests
{
    const long Day = 86400, Now = 1000 * Day;

    /// <param name="coach">Days from now to the end; 0 for none. So too the tree. In the texts {0} and {1} are their dates.</param>
    [Theory]
    [InlineData(0, 0, 0, "开通AI私教 享专属权益", "AI私教", "未开通")]
    [InlineData(0, -5, 0, "苍梧权益已过期", "苍梧", "已过期")]
    [InlineData(-5, 9, 0, "苍梧至：{1}", "苍梧", "{1}")]
    [InlineData(9, 9, 0, "澜庭版至：{0}", "AI私教·澜庭版", "{0}")]
    [InlineData(30, 9, 0, "澜庭版至：{1}|AI私教至：{0}", "AI私教·澜庭版", "{1}")]
    [InlineData(30, 9, 15, "苍梧-连续包月|澜庭版至：{0}", "苍梧", "包月中")]
    [InlineData(30, 9, 14, "AI私教-连续包月", "AI私教", "包月中")]
    [InlineData(30, 9, 16, "澜庭版-连续包月|AI私教至：{0}", "AI私教·澜庭版", "包月中")]
    public void A_membership_is_told_in_words(int coach, int tree, uint subscribed, string lines, string title, string subtitle)
    {
        using var world = new TestWorld();
        var shelf = new M_GetAiCoachGoodsCfgResponse { ai_coach_time_s = End(coach), ai_coach_tree_time_s = End(tree) };
        if (subscribed > 0)
            shelf.subscribed_good.Add(new() { type = subscribed, subscribe_info = new() { period_type = 3 } });
        // Where both memberships run, the joint edition lasts to the earlier end: with 30 and 9
        // days it goes to day 9 and the coach alone to day 30. With a subscription, the renewed
        // part sets no limit.
        var membership = new CoachMembership(shelf, Now);
        Assert.Equal(Dated(lines), string.Join('|', membership.Lines()));
        Assert.Equal((title, Dated(subtitle)), membership.GetProfileEntryTexts());

        static long End(int days) => days == 0 ? 0 : Now + days * Day;

        string Dated(string text) => text.Replace("{0}", UtilityTools.ChangeTimeStampToYMD(End(coach))).Replace("{1}", UtilityTools.ChangeTimeStampToYMD(End(tree)));
    }

    /// <summary>
    /// Days are rounded up, so 7200 seconds give 1 day. Exactly seven days still count, one second
    /// more does not. The last case makes the deadline 0, which means no membership and not an
    /// expired one.
    /// </summary>
    [Theory]
    [InlineData(7200, false, "AI私教 剩余1天")]
    [InlineData(7 * Day, false, "AI私教 剩余7天")]
    [InlineData(7 * Day + 1, false, "")]
    [InlineData(-Day, false, "AI私教会员已过期")]
    [InlineData(Day, true, "")]
    [InlineData(-Now, false, "")]
    public void A_membership_that_ends_within_a_week_is_to_be_renewed(long secondsLeft, bool renewsItself, string words)
    {
        using var world = new TestWorld();
        Assert.Equal(words, CoachText.RenewalTip(new() { deadline = Now + secondsLeft, is_combine_subscribe = renewsItself }, Now).Split(" [url]")[0]);
    }

    [Fact]
    public void A_line_names_its_first_move_once_skips_nonsense_and_ends_at_a_pass()
    {
        var line = CoachMoves.ToResult(new() { move = "J10", pv = { "J10", "?", "d4", "PASS", "A1" } }, StoneColor.SC_WHITE).moveInfos[0].pv;
        Assert.Equal("9,9,2 3,3,1", string.Join(' ', line.Select(stone => $"{stone.x},{stone.y},{stone.color}")));
    }

    [Fact]
    public void A_report_may_repeat_or_omit_move_numbers_and_name_grades_in_words()
    {
        // The later entry for move 5 wins, and the one without a number goes after the highest, as
        // 6.
        List<WinRateCurveData> curve = [new() { winrate = 4 }, new() { hand = 5, winrate = 1 }, new() { hand = 2, winrate = 2 }, new() { hand = 5, winrate = 3 }];
        Assert.Equal("2:2 5:3 6:4", string.Join(' ', CoachReport.BuildAiCoachWinrateCurveSequence(curve).Select(entry => $"{entry.hand}:{entry.winrate}")));
        var row = CoachReport.PerformLevel(new() { black_hand = 12, black_rate = 30, white_hand = 5, white_rate = 10 });
        Assert.Equal((12, 0.3f, 5, 0.1f), (row.BlackCount, row.blackLevel, row.WhiteCount, row.whiteLevel));
        // The unknown grade "9" falls back to 3.
        Assert.Equal([5, 7, 6, 3], new[] { "5", "blunder", "不佳", "9" }.Select(CoachReport.Grade));
        Assert.Equal(["Brilliant", null], new[] { "Brilliant", "Good" }.Select(tag => CoachReport.PerformLevel(new() { fa_hui_tag = tag }).OtherName));
        // Values above 1 are read as percent, so 85 gives 0.85 while 1 stays 1; 250 is capped at
        // 1, and -1 and null give 0.
        Assert.Equal([0.85f, 0.85f, 1, 1, 0, 0], new float?[] { 85, 0.85f, 1, 250, -1, null }.Select(CoachReport.NormalizeAiCoachPerformRate));
    }
}
