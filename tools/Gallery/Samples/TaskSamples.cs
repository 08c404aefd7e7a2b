using lottery_svr;
using Mochuan.Client.App;
using Mochuan.Client.Features.Tasks;
using proto.task;

namespace Mochuan.Gallery;

static class TaskSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["tasks"] = ShowCentre,
        ["tasks-tree"] = () => Open(SceneType.GoldFarmScene),
        ["tasks-tree-finished"] = ShowFinishedTree,
        ["tasks-lottery"] = ShowLottery,
        ["tasks-lottery-big-prize"] = () => AppUIManager.Inst.OpenFGUIByWindow(
            new BigPrizeView(StrUtil.GetStr("{0}墨币", "1,286,400"), "ui://CommonRes/treasury-closed", "ui://CommonRes/treasury-open")),
        ["tasks-lottery-rank"] = () => ShowLotteryRank(winners: 8),
        ["tasks-lottery-rank-one"] = () => ShowLotteryRank(winners: 1),
        ["tasks-season"] = () => ShowSeason(PermitView.TasksTab),
        ["tasks-season-awards"] = () => ShowSeason(PermitView.AwardsTab),
        ["tasks-crop"] = () => AppUIManager.Inst.OpenFGUIByWindow(
            new GoldFarmResultView(Award.CoinsPicture, new() { first_sub_task_desc = StrUtil.GetStr("{0}墨币", 800) })),
        ["tasks-claimed"] = ShowClaimed,
        ["tasks-season-rebate"] = () => PermitSpecialView.Offer(2500, hasPass: false, () => { }),
    };

    static void Open(string screen)
    {
        GoldFarmController.Inst.ResponeTreeStatus(new()
        {
            tree_status = (int)AppOnlineTreeStatus.AOTS_ARE_RIPE,
            status = new() { award_money = 800 },
            brief_desc = StrUtil.GetStr("已成熟"),
            tip_content = StrUtil.GetStr("果树已成熟，点击果树收获") + "\n" + StrUtil.GetStr("本次可得{0}墨币，今日还可收获{1}次", 800, 3),
        });
        AppUIManager.Inst.CreatSceneUI(screen);
    }

    static void ShowFinishedTree()
    {
        GoldFarmController.Inst.ResponeTreeStatus(new()
        {
            tree_status = (int)AppOnlineTreeStatus.AOTS_PLANTING_END,
            status = new(),
            tip_content = StrUtil.GetStr("今日任务已经完成"),
        });
        AppUIManager.Inst.CreatSceneUI(SceneType.GoldFarmScene);
    }

    static void ShowCentre()
    {
        (int Id, string Name)[] names = [(1, "完成一局对局"), (29, "完成飞刀对局"), (110, "做对死活题"), (3, "观战支持次数"), (4, "商城消费一次"), (27, "每日登录")];
        var list = new FetchTaskCurStatusListResponse();
        list.task_info.AddRange(names.Select((task, place) => new TaskCurInfo
        {
            tid = task.Id,
            type = 1,
            task_name = StrUtil.GetStr(task.Name),
            cur_finish_count = place is < 2 or 5 ? 3 : 1,
            cur_sub_cfg_count = 3,
            task_status = (EnumTaskStatus)(place < 2 ? 2 : place / 5),
            sub_award = new() { award = { new() { count = 2000 } } },
            goldvip_award_multiple = 2,
            whitegoldvip_award_multiple = 3,
        }));
        TaskController.Inst.OnRequestCurTaskList(list);
        Open(SceneType.TaskScene);
        (SceneMgr.Inst.CurrentScene as TaskView)?.ShowLottery(new() { total_medal_count = 6, jackpot = 1_286_400 });
    }

    static void ShowLotteryRank(int winners)
    {
        var view = new LotteryRankView();
        AppUIManager.Inst.OpenFGUIByWindow(view);
        view.ShowRanking([.. Enumerable.Range(1, winners).Select(rank => new LotteryRankListItem
        {
            rank = rank,
            nickname = rank == 2 ? "Montgomery Wintergreen" : "青山",
            award_desc = StrUtil.GetStr("{0}墨币", StringHelper.FormatMoneyWithComma(500_000 / rank)),
        })]);
    }

    static void ShowLottery()
    {
        var page = new GetLotteryPageResponse { jackpot = 1_286_400, image_cdn_host = "ui://CommonRes/", recent_big_award = "收获发财树可以得到宝石" };
        foreach (var (id, (name, picture)) in new[] { ("猫眼石", "cats-eye"), ("绿宝石", "emerald"), ("蓝宝石", "sapphire"), ("红宝石", "ruby"), ("金刚石", "diamond") }.Index())
        {
            var kind = new UserMedalAward { medal_info = new() { id = id, name = name, count = id % 3, medal_image_name = "medal-" + picture } };
            kind.award_list.AddRange(Enumerable.Range(1, 8).Select(place => new AwardInfo
            {
                name = StrUtil.GetStr("{0}墨币", place * 2500),
                award_image_name = place % 3 == 0 ? "goods-coins" : "goods-coin",
                is_sfx = place % 3 == 0,
                is_award_locked = place == 3,
            }));
            page.medal_award_list.Add(kind);
        }
        var view = new LotteryView();
        AppUIManager.Inst.OpenFGUIByWindow(view);
        view.SetLotteryPage(page);
    }

    static void ShowSeason(int tab)
    {
        var awards = new FetchSeasonTaskInfoResponse
        {
            next_big_award = Level(10),
            cur_season_award_count = 2,
            cur_season_end_days = 23,
            season_badge_url = "ui://Task/season-badge",
            season_goods_desc = StrUtil.GetStr("解锁本赛季全部奖励"),
            can_get_award_sub_id = { new() { vip_level = 0, min_sub_id = 2 } },
        };
        awards.sub_task.AddRange(Enumerable.Range(1, 30).Select(Level));
        PermitController.Inst.Store(new(new()
        {
            cur_level = 3,
            cur_score = 60,
            cur_sub_cfg_score = 100,
            passport_desc = StrUtil.GetStr("查看奖励"),
            task_info = { new() { tid = 313, type = 1, task_name = StrUtil.GetStr("完成一局对局"), cur_sub_id = 1, total_sub_id = 3, score_count = 80 } },
        }, awards));
        PermitController.ShowPermitView(tab);
    }

    static SubTaskCfg Level(int level)
    {
        var paid = new TaskAwardCfg { vip_type = 1, award = { new() { type = 1, count = 10_000, desc = StrUtil.GetStr("墨币").Trim() } } };
        if (level % 2 == 0)
            paid.award.Add(new() { type = 2, sub_type = 103, count = 1, desc = StrUtil.GetStr("蓝宝石") });
        return new() { sub_task_id = level, task_award = { new() { award = { new() { type = 6, count = 20, desc = StrUtil.GetStr("澄弈积分") } } }, paid } };
    }

    static void ShowClaimed()
    {
        var view = new TaskDetailView();
        AppUIManager.Inst.OpenFGUIByWindow(view);
        view.ShowAwards([.. new[] { "完成一局对局", "做对死活题", "每日登录" }.Select((task, place) => new TaskAwardRecord
        {
            award_description = StrUtil.GetStr(task),
            task_datetime = 1_773_407_160 - place * 9000,
            task_award = new() { count = 12_000 >> place },
        })]);
    }
}
