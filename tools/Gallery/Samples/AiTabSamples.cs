using game_ai_vs;
using Mochuan.Client.App;
using Mochuan.Client.Features.Ai;
using pos_judge_svr;
using proto;
using SceneType = Mochuan.Client.App.SceneType;
using SetPiece = game_ai_vs.SetPiece;

namespace Mochuan.Gallery;

/// <summary>The AI tab, the AI pass and the playing-style test.</summary>
static class AiTabSamples
{
    const string Wallpaper = "ui://Task/tree-ripe";

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["ai-points"] = ShowPoints,
        ["ai-points-empty"] = () => SceneMgr.Inst.Show(SceneType.OrlenScoreScene),
        ["ai-points-reviews"] = () =>
        {
            ShowPoints();
            ((NewOrlenScorePanel)SceneMgr.Inst.CurrentScene!).ShowPage(NewOrlenScorePanel.ReviewPage);
        },
        ["ai-points-exchange"] = ShowExchange,
        ["ai-pass-rule"] = () => AppUIManager.Inst.OpenFGUIByWindow(new AiPassRulePanel()),
        ["ai-pass-load"] = () => AppUIManager.Inst.OpenFGUIByWindow(new AIPassLoadPanel(5)),
        ["ai-pass-level"] = () => ShowLevel(),
        ["ai-pass-answered"] = () => ShowLevel().OnAnswerResult(new() { answer_right = false, health_point = 2, next_question = new() }),
        ["ai-pass-end"] = () =>
        {
            UserInfoData.Inst.Self.userName = "听松";
            LevelCrashModel.Inst.Result = new()
            {
                show_group_rank = true,
                passed_level = 12,
                group_name = "本机排名",
                group_rank = 2,
                defeat_percent = 75,
                wallpaper_url = Wallpaper,
            };
            SceneMgr.Inst.Show(SceneType.LevelCrashEndPage);
        },
        ["ai-pass-share"] = () => AppUIManager.Inst.OpenFGUIByWindow(new AIPassSharePanel(new()
        {
            passed_level = 12,
            group_name = "本机排名",
            group_rank = 2,
            defeat_percent = 75,
            share_text = "两手棋，哪一手更好？来试试AI闯关吧。",
            share_url = "http://localhost/pass/run?id=1",
            wallpaper_urls = { Wallpaper, Wallpaper },
        })),
        ["ai-style-start"] = ChessStyleController.ShowStart,
        ["ai-style-progress"] = () => AppUIManager.Inst.OpenFGUIByWindow(new ChessStyleProgressView()),
        ["ai-style-own"] = () => ShowStyle(UserInfoData.Inst.Self.uid),
        ["ai-style-other"] = () => ShowStyle(7),
        ["ai-style-radar"] = () => AppUIManager.Inst.OpenFGUIByWindow(new RadarView(StrUtil.GetStr("你的棋像谁？"))),
        ["ai-style-medal"] = () => AppUIManager.Inst.OpenFGUIByWindow(new ChessStyleMedalView("ui://CommonRes/medal-ruby")),
    };

    static void ShowPoints()
    {
        var signIn = Task(OrlenTaskType.Home, "每日登录", 1, 1, 1);
        (signIn.normal_addedscore, signIn.gold_addedscore, signIn.white_gold_addedscore, signIn.chess_vip_addedscore) = (10, 20, 30, 20);
        var model = NewOrlenScoreController.Inst.GetModel();
        OrlenData.Inst.SetScore(1280);
        model.taskList =
        [
            signIn,
            Task(OrlenTaskType.Play, "完成一局对局", 1, 2, 3),
            Task(OrlenTaskType.FlyCutter, "完成一局飞刀对局", 0, 0, 2),
            Task(OrlenTaskType.Video, "观看一段视频", 0, 1, 3),
            Task(OrlenTaskType.Share, "分享给好友", 2, 1, 1),
        ];
        SceneMgr.Inst.Show(SceneType.OrlenScoreScene);

        static ItemStatus Task(OrlenTaskType type, string text, int status, int done, int times) =>
            new() { type = (int)type, desc = text, status = status, finishtimes = done, totaltimes = times, addedscore = 20 };
    }

    static void ShowExchange()
    {
        ShowPoints();
        UserInfoData.Inst.Self.qivMoney = 10000;
        Windows.Open(new QivExchangeView()).SetRule(new() { max_exchange_score = 100, normal_exchange_money = 200, gold_exchange_money = 160, white_gold_exchange_money = 120 });
    }

    static LevelCrashGamingPage ShowLevel()
    {
        var question = new AiVsQuestion { answer = new() { answer_a = Piece("ck"), answer_b = Piece("nc") } };
        question.base_move.AddRange("pd dc dq co pp ep eq gp fq fp hq cj qj qc".Split(' ').Select(Piece));
        question.ai_move.AddRange("nc pc od qd pe".Split(' ').Select(Piece));
        LevelCrashModel.Inst.Begin(1, [question]);
        SceneMgr.Inst.Show(SceneType.LevelCrashGamingPage);
        return (LevelCrashGamingPage)SceneMgr.Inst.CurrentScene!;

        static SetPiece Piece(string point) => new() { x = point[0] - 'a', y = point[1] - 'a', color = 1 };
    }

    static void ShowStyle(long uid)
    {
        var model = new QiFengMouldInfo
        {
            name = StrUtil.GetStr("惊涛"),
            desc = StrUtil.GetStr("力战派"),
            detail_desc = StrUtil.GetStr("喜欢贴身缠斗，在混战中寻找机会。"),
            style_desc = string.Join("\r\n",
                StrUtil.GetStr("平均每手损失{0}子", UIHelper.Lead(2.1)),
                StrUtil.GetStr("{0}%的着手紧贴对方棋子，每百手提子{1}颗", 58, 7),
                StrUtil.GetStr("落子平均在第{0}线", 3.6)),
            data = new() { buju = 84, xupan = 88, zhongpan = 94, guanzi = 86, liliang = 99, panduan = 84 },
            image = new()
            {
                targetPlayerAvatarUrl = "ui://CommonRes/avatar_2",
                medalUrl = "ui://CommonRes/medal-ruby",
                leftCircleColor = "23557A",
                rightCircleColor = "1C2429",
            },
        };
        var scores = new QiFengData { buju = 78, xupan = 81, zhongpan = 86, guanzi = 74, liliang = 91, panduan = 76 };
        ChessStyleController.Inst.Show(new(uid, Say.Of("半山灯火", "Matsukaze"), scores, model, new()));
    }
}
