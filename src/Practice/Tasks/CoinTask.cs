using proto.task;
using static proto.task.TaskID;
using static proto.task.TaskType;

namespace Mochuan.Practice.Tasks;

/// <summary>Pays coins for so many deeds within a day, a week or a month.</summary>
/// <param name="FavoursMembers">Members get a multiple of the coins.</param>
sealed record CoinTask(TaskID Id, TaskType Period, string Name, Deed Deed, long Goal, long Coins, bool FavoursMembers = false)
{
    const int BillsADay = 10000, BillsAPeriod = 1000;

    public static readonly CoinTask[] All =
    [
        new(TASK_PROMOTION, TASK_TYPE_DAY, "完成一局对局", Deed.Game, 1, 2000, FavoursMembers: true),
        new(TASK_FLY_CUTTER_DAY, TASK_TYPE_DAY, "完成飞刀对局", Deed.FlyCutterGame, 2, 1500, FavoursMembers: true),
        new(TASK_LDVS_GAME_COUNT, TASK_TYPE_DAY, "做对死活题", Deed.Problem, 5, 1000, FavoursMembers: true),
        new(TASK_BET_COUNT_DAY, TASK_TYPE_DAY, "观战支持次数", Deed.Stake, 3, 1000, FavoursMembers: true),
        new(TASK_BET_TOTAL_DAY, TASK_TYPE_DAY, "支持墨币总额", Deed.StakedCoins, 10_000, 1000),
        new(TASK_CONSUME_DAY, TASK_TYPE_DAY, "商城消费一次", Deed.Purchase, 1, 5000),
        new(TASK_DAILY_FIRST_LOGIN, TASK_TYPE_DAY, "每日登录", Deed.Visit, 1, 500, FavoursMembers: true),
        new(TASK_PROMOTION, TASK_TYPE_WEEK, "完成对局", Deed.Game, 10, 10_000),
        new(TASK_LDVS_GAME_COUNT, TASK_TYPE_WEEK, "做对死活题", Deed.Problem, 30, 6000),
        new(TASK_BET_FLY_CUTTER_TOTAL_WEEK, TASK_TYPE_WEEK, "飞刀支持墨币总额", Deed.FlyCutterStakedCoins, 30_000, 3000),
        new(TASK_PROMOTION, TASK_TYPE_MONTH, "完成对局", Deed.Game, 40, 50_000),
        new(TASK_BET_TOTAL_MONTH, TASK_TYPE_MONTH, "支持墨币总额", Deed.StakedCoins, 200_000, 20_000),
    ];

    /// <summary>The same id may stand for a task of each period.</summary>
    long Number => (long)Period * BillsAPeriod + (long)Id;

    public static bool IsKnown(long bill) => All.Any(task => task.Number == bill % BillsADay);

    public static CoinTask OfBill(long bill) => All.First(task => task.Number == bill % BillsADay);

    public DateOnly FirstDay(DateOnly today) => Period switch
    {
        TASK_TYPE_WEEK => today.FirstOfWeek(),
        TASK_TYPE_MONTH => today.FirstOfMonth(),
        _ => today,
    };

    /// <summary>Names this task in the period that runs, and its award from then on.</summary>
    public long Bill(DateOnly today) => (long)FirstDay(today).DayNumber * BillsADay + Number;
}
