/*
 * Turns deeds into coin awards and pays them on request. Earn runs after a deed and enters a row
 * in task_awards when a task reaches its goal; the row's bill stands for one task in one period.
 * Comparing that bill with today's tells current awards from earlier ones, so nothing has to be
 * moved when a period ends. The claim handlers share Claim, which pays waiting rows and marks
 * them. Counts sums up what waits, for replies and pushes, and includes the money tree, which is
 * served on the same message server.
 */
using proto.task;
using static proto.task.TASK_MSG_ID;

namespace Mochuan.Practice.Tasks;

/// <summary>The tasks of the day, the week and the month. An award that is not claimed in its period waits among the earlier ones.</summary>
sealed class TaskServer(PracticeContext practice)
{
    public const int GoldMultiple = 2, PlatinumMultiple = 3;

    const int LogLength = 30;
    const int NotFinished = (int)TaskErrCode.EC_TASK_NOT_FINISH, ClaimedAlready = (int)TaskErrCode.EC_TASK_FINISH;

    readonly MessageServer server = practice.Gateway.Server(Servers.SVR_TYPE_TASK);
    /// <summary>
    /// Holds online times in memory, so the instance whose Serve ran must be the one that Counts
    /// asks.
    /// </summary>
    readonly MoneyTree tree = new(practice);

    /// <summary>
    /// Coins is the plain award while it waits and the amount paid once claimed; Time likewise
    /// moves from earning to claiming.
    /// </summary>
    sealed record Earned(long Bill, long Coins, DateTimeOffset Time, bool IsClaimed);

    DateOnly Today => practice.World.Today;

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("tasks",
            "CREATE TABLE task_awards (uid INTEGER, bill INTEGER, coins INTEGER, time INTEGER, is_claimed INTEGER, PRIMARY KEY (uid, bill))");
        var tasks = new TaskServer(practice);
        var server = tasks.server;
        server.On(MTID_FETCH_TASK_CUR_STATUS_LIST, tasks.List);
        server.On<FetchMultTaskCurStatusRequest, FetchMultTaskCurStatusResponse>(MTID_FETCH_MULT_TASK_CUR_STATUS, tasks.Some);
        server.On(MTID_FETCH_TASK_AWARD_LIST, tasks.Earlier);
        server.On(MTID_FETCH_TASK_AWARD_LOG_LIST, tasks.Log);
        server.On(MTID_TASK_AWARD_COUNT, from =>
        {
            // The visit is recorded here and not in Counts, so a push does not count as one.
            practice.Deeds.Visit(from.Uid);
            return tasks.Counts(from.Uid);
        });
        server.On<GetTaskAwardByBillRequest, GetTaskAwardByBillResponse>(MTID_GET_TASK_AWARD_BY_BILL, tasks.ClaimTask);
        server.On<GetAllCurAwardRequest, GetAllCurAwardResponse>(MTID_GET_ALL_CUR_TASK_AWARD, tasks.ClaimTasks);
        server.On<GetTaskAwardRequest, GetTaskAwardResponse>(MTID_GET_TASK_AWARD, tasks.ClaimEarlier);
        server.On<GetAllTaskAwardRequest, GetAllTaskAwardResponse>(MTID_GET_ALL_TASK_AWARD, tasks.ClaimAllEarlier);
        practice.Deeds.Done += tasks.Earn;
        tasks.tree.Serve(server, tasks.PushCounts);
    }

    void Earn(long uid, Deed deed)
    {
        // Progress stops at the goal, so a finished task matches again at later deeds of its
        // period; the insert in Enter sorts those out.
        var finished = CoinTask.All.Where(task => task.Deed == deed && Progress(uid, task) == task.Goal);
        // The sum is the number of rows really added, so the user is told just when a new award
        // appears.
        if (finished.Sum(Enter) > 0)
            PushCounts(uid);

        // The key of uid and bill makes a repeated insert do nothing, so a task pays once a
        // period. The plain coins are stored; Claim applies the member multiple.
        int Enter(CoinTask task) =>
            practice.Database.Run($"INSERT OR IGNORE INTO task_awards VALUES ({uid}, {task.Bill(Today)}, {task.Coins}, {practice.Now}, 0)");
    }

    /// <summary>
    /// Counts from the first day of the task's period and stops at the goal: 5 deeds towards a goal
    /// of 3 give 3.
    /// </summary>
    long Progress(long uid, CoinTask task) => Math.Min(task.Goal, practice.Deeds.Since(task.FirstDay(Today), uid, task.Deed));

    /// <summary>Without those of tasks that are no longer offered: an older data file may hold some.</summary>
    List<Earned> Awards(FormattableString sql) => practice.Database
        .Query(sql, row => new Earned(row.Long("bill"), row.Long("coins"), row.Time("time"), row.Bool("is_claimed")))
        .FindAll(award => CoinTask.IsKnown(award.Bill));

    /// <summary>
    /// Finds claimed and waiting awards alike; null means the task was not finished in that bill's
    /// period.
    /// </summary>
    Earned? Find(long uid, long bill) => Awards($"SELECT * FROM task_awards WHERE uid = {uid} AND bill = {bill}").FirstOrDefault();

    List<Earned> Waiting(long uid) => Awards($"SELECT * FROM task_awards WHERE uid = {uid} AND NOT is_claimed ORDER BY time DESC");

    /// <summary>
    /// Works out the same task's bill for today; a different one means the award's period is over.
    /// OfBill is given a known bill here, since Awards drops the others.
    /// </summary>
    bool IsCurrent(Earned award) => CoinTask.OfBill(award.Bill).Bill(Today) == award.Bill;

    TaskAwardCountResponse Counts(long uid)
    {
        // Read once, so that both counts split the same list and add up to its length.
        var waiting = Waiting(uid);
        return new()
        {
            result = 0,
            task_cur_award_count = waiting.Count(IsCurrent),
            task_award_pending_count = waiting.Count(award => !IsCurrent(award)),
            task_online_tree_pending = tree.IsRipe(uid) ? 1 : 0,
        };
    }

    void PushCounts(long uid)
    {
        var counts = Counts(uid);
        server.Push(uid, MTID_TASK_AWARD_COUNT_NOTIFY, new TaskAwardCountNotify
        {
            uid = uid,
            task_cur_award_count = counts.task_cur_award_count,
            task_award_pending_count = counts.task_award_pending_count,
            task_online_tree_pending = counts.task_online_tree_pending,
        });
    }

    FetchTaskCurStatusListResponse List(Session from)
    {
        // Comes before the tasks are described, so that a visit counted now shows in their
        // progress.
        practice.Deeds.Visit(from.Uid);
        var rules = practice.Translate(
            from.Uid, "每日任务在零点更新，每周任务在周一更新，每月任务在一日更新。不足{0}手的对局不计入。没有及时领取的奖励保留在历史奖励中。", Deeds.LeastMoves);
        var reply = new FetchTaskCurStatusListResponse { result = 0, task_desc = rules };
        reply.task_info.AddRange(CoinTask.All.Select(task => Describe(from.Uid, task)));
        return reply;
    }

    FetchMultTaskCurStatusResponse Some(Session from, FetchMultTaskCurStatusRequest request)
    {
        var reply = new FetchMultTaskCurStatusResponse { result = 0 };
        // Filters the full list, so it records a visit too, and ids that match no task are left
        // out of the reply.
        reply.task_info.AddRange(List(from).task_info.Where(task => request.tids.Contains(task.tid ?? 0)));
        return reply;
    }

    FetchTaskAwardListResponse Earlier(Session from)
    {
        var reply = new FetchTaskAwardListResponse { result = 0 };
        reply.award.AddRange(Waiting(from.Uid).Where(award => !IsCurrent(award)).Select(award => Describe(from.Uid, award)));
        return reply;
    }

    FetchTaskAwardLogListResponse Log(Session from)
    {
        var reply = new FetchTaskAwardLogListResponse { result = 0 };
        // Claim overwrites the time, so this order puts the latest claim first.
        var claimed = Awards($"SELECT * FROM task_awards WHERE uid = {from.Uid} AND is_claimed ORDER BY time DESC LIMIT {LogLength}");
        reply.award.AddRange(claimed.Select(award => Describe(from.Uid, award)));
        return reply;
    }

    GetTaskAwardByBillResponse ClaimTask(Session from, GetTaskAwardByBillRequest request)
    {
        var bill = request.task_bill_id ?? 0;
        var (result, words) = Claim(from.Uid, [bill]);
        // Null for a bill of an earlier period, and then task_info stays empty. The description is
        // made after the claim and so shows the new status.
        var task = Array.Find(CoinTask.All, task => task.Bill(Today) == bill);
        return new() { result = result, desc = words, task_info = task is null ? null : Describe(from.Uid, task) };
    }

    GetAllCurAwardResponse ClaimTasks(Session from, GetAllCurAwardRequest request)
    {
        var (result, words) = Claim(from.Uid, request.task_bill_id);
        var reply = new GetAllCurAwardResponse { result = result, desc = words };
        // Listed after the claim, so paid tasks already appear as finished.
        reply.task_info.AddRange(List(from).task_info);
        return reply;
    }

    GetTaskAwardResponse ClaimEarlier(Session from, GetTaskAwardRequest request)
    {
        // A missing id becomes 0. Claim does not ask whether an award is current or earlier, so
        // this differs from ClaimTask in the reply alone.
        var (result, words) = Claim(from.Uid, [request.award_id ?? 0]);
        return new() { result = result, desc = words, award_id = request.award_id };
    }

    GetAllTaskAwardResponse ClaimAllEarlier(Session from, GetAllTaskAwardRequest request)
    {
        var (result, words) = Claim(from.Uid, request.award_id);
        var reply = new GetAllTaskAwardResponse { result = result, desc = words };
        reply.award_id.AddRange(request.award_id);
        return reply;
    }

    /// <summary>Pays those of the awards that wait. The membership counts as it is now.</summary>
    (int Result, string Words) Claim(long uid, List<long> bills)
    {
        long sum = 0;
        // Walks the waiting awards and not the requested bills, so a bill named twice is paid once
        // and an unknown one is passed over.
        foreach (var award in Waiting(uid).Where(award => bills.Contains(award.Bill)))
        {
            var task = CoinTask.OfBill(award.Bill);
            // A waiting award of 500 coins becomes 1000 for a Gold member if its task favours
            // members, even if it was earned before joining.
            var coins = award.Coins * (task.FavoursMembers ? Multiple(uid) : 1);
            // Takes the award out of Waiting, and keeps the amount paid and the time of the claim
            // for the log.
            practice.Database.Run(
                $"UPDATE task_awards SET is_claimed = 1, coins = {coins}, time = {practice.Now} WHERE uid = {uid} AND bill = {award.Bill}");
            practice.Wallet.Give(uid, Asset.Coins, coins, task.Name);
            sum += coins;
        }
        // One paid award is enough for success, even if other bills gave nothing. With nothing
        // paid, a bill that has a row means it was claimed already; no row, or an empty list,
        // means not finished.
        return sum > 0 ? (0, practice.Coins(uid, sum))
            : (bills.Exists(bill => Find(uid, bill) is not null) ? ClaimedAlready : NotFinished, "");
    }

    /// <summary>
    /// Asked for at the claim, so a tier other than Gold or Platinum leaves the coins as they are.
    /// </summary>
    int Multiple(long uid) => practice.Memberships.MemberType(uid) switch
    {
        MemberTier.Platinum => PlatinumMultiple,
        MemberTier.Gold => GoldMultiple,
        _ => 1,
    };

    /// <summary>
    /// The status comes from the award's row and not from the progress: no row is undone, a waiting
    /// row can be received, a claimed one is finished. The coins are sent plain with the multiples
    /// beside them, where 0 marks a task without member favour.
    /// </summary>
    TaskCurInfo Describe(long uid, CoinTask task) => new()
    {
        tid = (long)task.Id,
        type = (long)task.Period,
        task_name = practice.Translate(uid, task.Name),
        task_bill_id = task.Bill(Today),
        cur_finish_count = Progress(uid, task),
        cur_sub_cfg_count = task.Goal,
        task_status = Find(uid, task.Bill(Today)) switch
        {
            null => EnumTaskStatus.TASK_STATUS_UNDONE,
            { IsClaimed: true } => EnumTaskStatus.TASK_STATUS_FINISHED,
            _ => EnumTaskStatus.TASK_STATUS_CANRECEIVE,
        },
        sub_award = new() { award = { Coins(task.Coins) } },
        goldvip_award_multiple = task.FavoursMembers ? GoldMultiple : 0,
        whitegoldvip_award_multiple = task.FavoursMembers ? PlatinumMultiple : 0,
    };

    /// <summary>
    /// The award's id is its bill, which ClaimEarlier and ClaimAllEarlier expect back. Waiting
    /// awards show plain coins, claimed ones what was paid.
    /// </summary>
    TaskAwardRecord Describe(long uid, Earned award) => new()
    {
        award_id = award.Bill,
        task_id = (int)CoinTask.OfBill(award.Bill).Id,
        task_datetime = award.Time.ToUnixTimeSeconds(),
        task_award = Coins(award.Coins),
        award_description = practice.Translate(uid, CoinTask.OfBill(award.Bill).Name),
    };

    static AwardCfg Coins(long count) => new() { type = (int)TaskAwardType.TASK_AWARD_MONEY, count = count };
}
