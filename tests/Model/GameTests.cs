/*
 * Checks clocks, grades and player standing on plain model objects, without a board. Clock
 * readings are passed in as milliseconds, so no test waits for real time. Two clock models are
 * covered: Game, which counts down from ticks, and GameData, whose values are set directly before
 * the turn changes.
 */
using static Mochuan.Rules.Model.StoneColor;

namespace Mochuan.Tests.Model;

public class GameTests
{
    /// <summary>A minute and three periods of 30 seconds, looked at after so many milliseconds.</summary>
    [Theory]
    [InlineData(new long[] { 1499 }, 59, 30, 3)]
    [InlineData(new long[] { 1500 }, 58, 30, 3)]
    [InlineData(new long[] { -5000 }, 60, 30, 3)]
    [InlineData(new long[] { 50_000, 70_000 }, 0, 20, 3)]
    [InlineData(new long[] { 90_000 }, 0, 0, 3)]
    [InlineData(new long[] { 95_000, 100_000 }, 0, 25, 2)]
    [InlineData(new long[] { 95_000, 126_000, 157_000, 200_000 }, 0, 0, 0)]
    public void A_clock_uses_main_time_and_then_one_period_after_another(long[] ticks, int main, int period, int periods)
    {
        var game = new Game { rule = new() { totalTime = 60, countdownTime = 30, countdownCount = 3 } };
        game.ResetPlayerData(0);
        // The copy is taken after the reset, so both games start from the same full clock and
        // differ only in the countdown method.
        var waiting = game.Clone();
        foreach (var tick in ticks)
        {
            // Ticks are total time, not steps: 70 000 is ten seconds into a period. Seconds are
            // rounded, so 1499 uses one and 1500 two. A period that ran out restarts at the tick
            // that found it: 95 000 leaves two, and at 100 000 the new one stands at 25.
            game.CountDown(SC_BLACK, tick);
            waiting.CountDownNotAuto(SC_BLACK, tick);
        }
        Assert.Equal((new GameTime(main, period, periods), new GameTime(60, 30, 3)), (game.Time(SC_BLACK), game.Time(SC_WHITE)));
        // CountDownNotAuto gets the same ticks but gives up no period, however late it is.
        Assert.Equal(3, waiting.Time(SC_BLACK)?.CountdownCount);
    }

    [Theory]
    [InlineData(SC_WHITE, 5, 0, 30, 0)]
    [InlineData(SC_WHITE, 5, 7, 5, 7)]
    [InlineData(SC_BLACK, 0, 7, 0, 7)]
    public void A_new_turn_refills_only_black(StoneColor toMove, int black, int white, double blackAfter, double whiteAfter)
    {
        var data = new GameData();
        foreach (var (color, left) in new[] { (SC_BLACK, black), (SC_WHITE, white) })
        {
            data.InitGameTime(color, 0, 30, 3, 90);
            data.SynGameTime(color, 0, left, 2, 90);
        }
        // Black's 5 seconds go back to 30 only in the row where white gets the turn with nothing
        // left. With 7 left for white nothing changes, and black's own 0 stays when the turn is
        // black's.
        data.SetCurrentPlayer(toMove);
        Assert.Equal((blackAfter, whiteAfter), (data.black.DuMiao, data.white.DuMiao));
    }

    [Theory]
    [InlineData(GradeSection.GS_K, 25, 0, 18)]
    [InlineData(GradeSection.GS_K, 1, 17, 1)]
    [InlineData(GradeSection.GS_D, 0, 18, 1)]
    [InlineData(GradeSection.GS_P, 9, 108, 9)]
    [InlineData(GradeSection.GS_UNGRADED, 3, -8, 0)]
    public void A_grade_stays_in_its_section(GradeSection section, int asked, int number, int value)
    {
        // Numbers rise with strength: 18 kyu is 0, 1 kyu is 17 and 1 dan is 18. A value outside
        // its section is held at the nearest end, so 25 kyu becomes 18 kyu and 0 dan becomes 1
        // dan.
        var grade = new Grade(section, asked);
        Assert.Equal((number, section, value), (grade.number, grade.GetSection, grade.GetValue));
    }

    [Theory]
    [InlineData(108, 0, true, false, 5)]
    [InlineData(26, 5, true, false, 5)]
    [InlineData(26, 3, false, true, 3)]
    [InlineData(9, 1, false, false, 5)] // 9 kyu
    [InlineData(26, 0, false, false, 1)]
    public void Titles_and_grades_give_standing(int grade, int occupation, bool professionalNine, bool amateurNine, int studies)
    {
        // Grade 26 is 9 dan, but alone it gives neither title: occupation 5 makes it count for
        // IsP9 and occupation 3 for IsA9.
        var player = new Player { grade = grade, occupation = occupation };
        Assert.Equal((professionalNine, amateurNine, studies), (player.IsP9, player.IsA9, player.research_count));
    }
}
