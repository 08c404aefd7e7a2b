/*
 * Steps a date back to the first day of its week or month; Sunday goes back six days.
 */
namespace Mochuan.Practice.Tasks;

static class Periods
{
    /// <summary>Weeks begin on Monday.</summary>
    public static DateOnly FirstOfWeek(this DateOnly day) => day.AddDays(-(((int)day.DayOfWeek + 6) % 7));

    public static DateOnly FirstOfMonth(this DateOnly day) => day.AddDays(1 - day.Day);
}
