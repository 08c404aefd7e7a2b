/*
 * Shows the user's AI points, the tasks that earn them and the entrances to reviews. Bind wires
 * the buttons and draws the tasks the controller already holds; OnStarted then registers the
 * panel, which makes the controller ask for new ones. The controller answers by calling UpdateUI
 * or ShowNoAnswer. Each task becomes a ClaimRow through RowOf, whose button either claims the
 * reward or leads to the place where the task is done.
 */
using Mochuan.Client.Features.ChessBook;
using Mochuan.Client.Features.Share;
using Mochuan.Client.Features.Shop;
using proto;

namespace Mochuan.Client.Features.Ai;

/// <summary>The AI tab: the user's points with the tasks that earn them, and the ways to reviews, the AI pass and the recorder.</summary>
public sealed class NewOrlenScorePanel : EventViewSceneBase
{
    public const int PointsPage = 0, ReviewPage = 1;

    ListNotice notice = null!;
    AdOffer video = null!;

    public override string SceneName => SceneType.OrlenScoreScene;

    static NewOrlenScoreController Controller => NewOrlenScoreController.Inst;

    public void UpdateUI()
    {
        // Also called from Bind, perhaps before any answer. Without a list it returns early, which
        // leaves the loading notice and the state of the claim button as they are.
        var model = Controller.GetModel();
        if (model.taskList is not { } known)
            return;
        // Video tasks are left out while no adverts are available. The notice gets the count after
        // this filter, so a list with nothing but a video task counts as empty.
        var tasks = known.Where(task => task.type != (int)OrlenTaskType.Video || AdvController.IsAvailable).ToList();
        Root.Child<ItemsControl>("list").ShowRows(tasks.Select(RowOf), ClaimRow.Address, ClaimRow.Show);
        notice.ShowCount(tasks.Count);
        // Enabled as soon as a list is known, even if nothing can be claimed; the controller tells
        // the user so when it is pressed.
        Root.Child<Button>("getAllBtn").IsEnabled = true;
    }

    /// <summary>The tasks of an earlier answer stay.</summary>
    public void ShowNoAnswer()
    {
        if (Controller.GetModel().taskList is null)
            notice.ShowNoAnswer();
    }

    protected override void Bind(Template root)
    {
        root.OnClick("tab1", () => ShowPage(PointsPage));
        root.OnClick("tab3", () => ShowPage(ReviewPage));
        root.OnClick("tab2", () => OpenReports(ChessReportType.AllJingJie));
        root.OnClick("tab6", AiPassController.Inst.ShowPanel);
        root.OnClick("tab7", Entrances.Open.Recorder);
        root.OnClick("getAllBtn", Controller.OneKeyTakeAllScoreReq);
        root.OnClick("qivExchangeBtn", () => AppUIManager.Inst.OpenFGUIByWindow(new QivExchangeView()));
        root.OnClick("helpBtn", ShowRules);
        root.OnClick("GoFuPan", SceneBottomFunctionHandler.ChessClickHandler);
        root.OnClick("GoOrLEN", () => OpenReports(ChessReportType.FuPan));
        root.OnClick("GoOrLENPro", () => OpenReports(ChessReportType.FuPanPro));
        root.OnClick("GoExchanged", () => OpenReports(ChessReportType.JingJie));

        // Must be set before UpdateUI below, because the row of a video task takes its action from
        // this object.
        video = Object.Add(new AdOffer(proto.adwatch.SceneType.ST_AD_WATCH_ORLEN_TASK, _ => Controller.RequestAll())
        {
            ShowOffline = isOffline => root.Pages("netStatus").Page = isOffline ? 1 : 0,
        });
        notice = root.Child<ListNotice>("notice");
        notice.Retry += () =>
        {
            notice.ShowLoading();
            Controller.RequestAll();
        };
        // The loading notice comes first, so that UpdateUI can replace it when the session already
        // holds a list.
        notice.ShowLoading();
        UpdateUI();
        OrlenData.Inst.Watch(this, () => root.Say("totalScore", OrlenData.Inst.PointsText));
    }

    protected override void OnStarted()
    {
        // Registering comes after Bind, since the answers draw into controls that Bind looks up.
        Controller.RegisterView(this);
        this.EachDay(Controller.RequestAll);
    }

    /// <summary>A record that was opened from one of the lists leads back to it.</summary>
    public static void OpenList(ChessReportType list)
    {
        // If the scene can't be opened, nothing more happens. The cast below relies on the current
        // scene being the one just opened.
        if (!AppUIManager.Inst.CreatSceneUI(SceneType.OrlenScoreScene))
            return;
        ((NewOrlenScorePanel)SceneMgr.Inst.CurrentScene!).ShowPage(ReviewPage);
        OpenReports(list);
    }

    public void ShowPage(int page)
    {
        // The page and the checked tab are set together, so that a call from code, as in OpenList,
        // also marks the right tab.
        Root.Pages("tabType").Page = page;
        Root.Child<RadioButton>(page == PointsPage ? "tab1" : "tab3").IsChecked = true;
    }

    static void ShowRules()
    {
        // The rules are empty until the controller has received the configuration; until then the
        // user is told that there is no answer.
        if (Controller.GetModel().taskExplain is { Count: > 0 } rules)
            HelpTips.Show(rules);
        else
            Tips.TellNoAnswer();
    }

    static void OpenReports(ChessReportType type) => AppUIManager.Inst.OpenFGUIByWindow(new ChessReportView(type));

    static void ShareInvitation()
    {
        if (ShareView.RefusesGuest())
            return;
        var invitation = UserInfoData.Inst.Self.nickName + StrUtil.GetStr("邀请您使用国家队AI澄弈");
        // The callback reports the share to the controller, which then asks for the tasks again if
        // the report is accepted.
        var data = new ShareViewData(ShareViewSourceType.OrlenScore, _ => Controller.GoShare());
        ShareView.ShowLink("", StrUtil.GetStr("墨川围棋"), invitation, GameUrlConfigManager.Inst.ShareOrLenInviteUrl, data);
    }

    /// <summary>Each kind of task has its icon, and a place where it is done.</summary>
    (string Icon, Action Go) KindOf(OrlenTaskType type) => type switch
    {
        OrlenTaskType.Play => ("stones", SceneBottomFunctionHandler.GoPlayButtonClickHandler),
        OrlenTaskType.Home => ("home", SceneBottomFunctionHandler.MainClickHandler),
        OrlenTaskType.Share => ("share", ShareInvitation),
        OrlenTaskType.Invite => ("person-add", ShareInvitation),
        OrlenTaskType.FlyCutter => ("knife", SceneBottomFunctionHandler.FlyCutterClickHandler),
        OrlenTaskType.Video => ("play", video.Watch),
        _ => ("task", () => { }),
    };

    ClaimRow RowOf(ItemStatus task)
    {
        // A task type without an entry in KindOf gets the plain "task" icon and an action that
        // does nothing.
        var (icon, go) = KindOf((OrlenTaskType)task.type);
        // A missing status, like other values than 1 and 2, counts as still open.
        var state = task.status switch { 1 => ClaimState.Ready, 2 => ClaimState.Claimed, _ => ClaimState.Open };
        // A gold reward other than 0 marks a task that pays by membership. With normal 10 and gold
        // 20 the row shows +10 and tags for the three memberships. Without a gold reward it shows
        // addedscore and no tags, and a missing number shows as +0.
        var membersGetMore = task.gold_addedscore is not (null or 0);
        var reward = $"+{(membersGetMore ? task.normal_addedscore : task.addedscore) ?? 0}";
        // Only a ready task claims on a press. An open or claimed one leads to its place instead.
        return new ClaimRow(icon, StrUtil.GetStr(task.desc ?? ""), reward, state, state == ClaimState.Ready ? () => Controller.GetScoreByType(task.type) : go)
        {
            IsPoints = true,
            Note = StrUtil.GetStr("任务次数{0}", $"{task.finishtimes ?? 0}/{task.totaltimes ?? 0}"),
            Tags = membersGetMore
                ? [Tag("黄金{0}", task.gold_addedscore), Tag("白金{0}", task.white_gold_addedscore), Tag("跃棋{0}", task.chess_vip_addedscore)]
                : [],
        };

        static string Tag(string text, int? points) => StrUtil.GetStr(text, points ?? 0);
    }
}
