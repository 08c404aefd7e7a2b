using lottery_svr;
using Mochuan.Practice.Tasks;
using proto.task;
using static lottery_svr.ClientMsgID;
using static proto.task.TASK_MSG_ID;
using static proto.task.TaskErrCode;

namespace Mochuan.Tests.Practice;

public sealed class TaskServerTests
{
    [Fact]
    public void A_finished_task_pays_once_even_on_a_later_day()
    {
        using var service = new PracticeService();
        var player = service.LogIn("甲");
        var bill = Task().task_bill_id;
        Assert.Equal((int)EC_TASK_NOT_FINISH, Claim());

        service.Context.Deeds.Add(player.Uid, Deed.Game);
        service.PassDays(1);
        Assert.Equal(EnumTaskStatus.TASK_STATUS_UNDONE, Task().task_status);
        Assert.Equal([0, (int)EC_TASK_FINISH], new[] { Claim(), Claim() });
        Assert.Equal(12_000, service.Context.Wallet.Balance(player.Uid, Asset.Coins));

        TaskCurInfo Task() => player.Ask<FetchTaskCurStatusListRequest, FetchTaskCurStatusListResponse>(MTID_FETCH_TASK_CUR_STATUS_LIST, new()).task_info[0];
        int? Claim() => player.Ask<GetTaskAwardRequest, GetTaskAwardResponse>(MTID_GET_TASK_AWARD, new() { award_id = bill }).result;
    }

    [Fact]
    public void Nothing_comes_of_an_unripe_tree_or_a_missing_gem()
    {
        using var service = new PracticeService();
        var player = service.LogIn("甲");
        Assert.Equal((int)EC_TASK_NOT_FINISH, PickTree(player));
        Assert.NotEqual(0, player.Ask<DoLotteryRequest, DoLotteryResponse>(MTID_DO_LOTTERY, new() { medal_id = Medal.Ruby.Id }).result);
        Assert.Equal(10_000, service.Context.Wallet.Balance(player.Uid, Asset.Coins));
    }

    [Fact]
    public void A_clock_that_is_set_ripens_nothing_takes_nothing_away_and_leaves_tomorrows_tasks_alone()
    {
        using var service = new PracticeService();
        var (player, practice) = (service.LogIn("甲"), service.Context);
        service.PassDays(0.1);
        Assert.Equal((int)EC_TASK_NOT_FINISH, PickTree(player));

        practice.Deeds.Add(player.Uid, Deed.Stake);
        service.PassDays(30);
        practice.Deeds.Add(player.Uid, Deed.Stake);
        service.PassDays(-30);
        Assert.Equal(1, practice.Deeds.Today(player.Uid, Deed.Stake));

        // Ripe, and not harvested by midnight.
        practice.Counters.Add(player.Uid, "tree.online", 300);
        service.PassDays(1);
        service.Until(() => practice.Wallet.Balance(player.Uid, Asset.Coins) == 10_800);
        Assert.Equal(1, practice.Database.Number($"SELECT count(*) FROM notices WHERE uid = {player.Uid}"));
    }

    [Fact]
    public void The_awards_of_a_season_wait_beyond_its_end_and_are_paid_once()
    {
        using var service = new PracticeService();
        var player = service.LogIn("甲");
        for (var games = 0; games < 5; games++)
            service.Context.Deeds.Add(player.Uid, Deed.Game);
        service.PassDays(32);

        // Three games a day count, which makes two levels.
        Assert.Equal([600, 20], Claim());
        Assert.Empty(Claim());

        List<long?> Claim() => player.Ask<GetAllSeasonAwardRequest, GetAllSeasonAwardResponse>(
            MTID_GET_ALL_SEASON_AWARD, new()).award_list.ConvertAll(award => award.count);
    }

    static int? PickTree(PracticePlayer player) =>
        player.Ask<GetAppOnlineTreeAwardRequest, GetAppOnlineTreeAwardResponse>(MTID_GET_APP_ONLINE_TREE_AWARD, new()).result;
}
