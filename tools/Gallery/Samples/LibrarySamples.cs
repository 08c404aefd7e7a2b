using System.Text;
using Mochuan.Client.App;
using Mochuan.Client.Features.Lad;
using proto;

namespace Mochuan.Gallery;

/// <summary>The question library, the problem editor and bounties.</summary>
static class LibrarySamples
{
    const string Problem = "(;SZ[19]SE[B]AB[ob][oc][pc][qc][rc][sc][nb]AW[pa][pb][qb][rb][sb]TR[pb]C[不打劫，净杀白棋。](;B[ra]C[正解])(;B[qa];W[ra]))";
    const int Time = 1_750_000_000;

    static readonly MakeQuestionItem Published = new() { sgf_data = Encoding.UTF8.GetBytes(Problem), reward_quorum = 5, reward_amount = 50_000 };

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["library"] = () => ShowList(LADListstatus.LadList).ShowLevels([.. Enumerable.Range(1, 9).Select(Level)]),
        ["library-tower"] = ShowTower,
        ["library-own"] = () => ShowList(LADListstatus.MyLADList).ShowEntries([new(2, Problem, Time, 3), new(1, Problem, Time - 99_999, 0)]),
        ["library-requests-empty"] = () => ShowList(LADListstatus.PhotoSolving).ShowEntries([]),
        ["library-request"] = ShowRequest,
        ["library-proposal"] = () => Show(new LADProposal(LADMake.Of(Published), new() { nickname = "青山" })),
        ["library-problem"] = () => Show(Rush()),
        ["library-answer"] = () => Show(Rush()).ShowAnswer(),
        ["library-link"] = () => Show(new LADBountyProblem(LADMake.Of(Published), new() { nickname = "青山" }, isOver: false)),
        ["library-editor-empty"] = LADView.OpenEditor,
        ["library-editor"] = () => Show(new LADEditor(Offer())),
        ["library-preview"] = () => AsAuthor(() => Show(new LADPreview(Offer()))),
        ["library-bounty"] = ShowBounty,
        ["library-published"] = () => ShowPublished("白云", "松间明月", "听雨", "半目胜"),
        ["library-published-empty"] = () => ShowPublished(),
        ["library-share"] = () => AsAuthor(() => SharePicBGView.Open(LADMake.Of(Published))),
        ["library-answerers"] = ShowAnswerers,
    };

    static QuesSummary Level(int grade) =>
        new() { grade = grade, grade_name = StrUtil.GetStr("第{0}层", grade), total = 67, finished = Math.Max(0, 40 - 12 * grade), cost_time = 90, money = 300 };

    static void AsAuthor(Action show)
    {
        UserInfoData.Inst.Self.userName = "听松";
        show();
    }

    static Bounty Offer() => new() { People = 5, GuessNum = 50_000 };

    static LADRush Rush()
    {
        LADDataList.Inst.Level = Level(3);
        return new(new(30005, Problem));
    }

    static T Show<T>(T page) where T : LADPage
    {
        LADView.Load(Problem);
        LADView.Open(() => page);
        return page;
    }

    static LADListView ShowList(LADListstatus tab)
    {
        LADListView.Open(tab);
        return (LADListView)SceneMgr.Inst.CurrentScene!;
    }

    static void ShowTower()
    {
        var page = new FetchResp { progress = 30004 };
        page.summary.AddRange(Enumerable.Range(1, 8).Select(number =>
            new ThumbnailSummary { ques_id = 30000 + number, sgf = Problem, stars = number > 4 ? 0 : number % 3 + 1, rewardId = number % 5 == 0 ? 1 : 0 }));
        page.summary[4].info.Add(new());
        LADDataList.Inst.Level = Level(3);
        ShowList(LADListstatus.RushList).ShowTower(page);
    }

    static void ShowRequest()
    {
        var reply = new OpenAPSQuestionRsp { item = new() { sgf_data = Published.sgf_data } };
        reply.a_items.Add(new() { answer_timestamp = Time, player_info = Player("白云"), reward_money = 1000 });
        reply.a_items.Add(new() { answer_timestamp = Time, player_info = Player("松间明月") });
        ShowList(LADListstatus.PhotoSolving).ShowRequest(reply);
    }

    static LdPlayerUser Player(string name) => new() { nickname = name, grade = 18, mb_chathead_adr = "ui://CommonRes/avatar_2" };

    static void ShowBounty()
    {
        UserInfoData.Inst.Self.qivMoney = 180_000;
        Show(new LADEditor(new()));
        AppUIManager.Inst.OpenFGUIByWindow(new BountyView(Offer(), () => { }));
    }

    static void ShowPublished(params string[] names)
    {
        var reply = new OpenAMakeQuestionRsp { item = Published };
        reply.item.partin_quorum = names.Length;
        foreach (var name in names)
            reply.a_items.Add(new() { answer_timestamp = Time, player_info = Player(name) });
        Show(new LADOwnProblem(reply));
    }

    static void ShowAnswerers()
    {
        Show(Rush());
        Windows.Open(new LADRewardMessageView(30005)).ShowAnswers(new() { a_items = { new() { answer_timestamp = Time, player_info = Player("松间明月") } } });
    }
}
