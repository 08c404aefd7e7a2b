using Mochuan.Client.App;
using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.Play;
using Mochuan.Client.Ui.Board;
using Mochuan.Client.Ui.Dialogs;

namespace Mochuan.Gallery;

/// <summary>The play screen in the states of a made-up game.</summary>
static class GameSamples
{
    const string MiddleGame = """
        ...................
        ...................
        ...O.....OO........
        ..O.O...XXO....X...
        ..OX...XOXO........
        ..X.....OXXOOOOXXX.
        ...X...XOOOXXOXXO..
        .........OXX.X..O..
        ........X.OX.......
        .........XXOO......
        ..X.....O......O...
        .........X....XXX..
        ...........OXXO....
        ..OO....X.XXOO.OX..
        ...XO....XOO...XO..
        ...O....XO......X..
        .....X..XO..O..X...
        ...O.....O.........
        ...................
        """;

    const string FinishedGame = """
        .......O.O..OOX....
        O......O.O.OOX.X...
        XO.O...O.OOXOX.....
        .XO.O..O..O.X..X...
        .XOXX.O.O.OX.XX....
        ..X....OOO.OOOOXXX.
        ...X...XOOOXXOXXO..
        .........OXX.X..O..
        ......XXXX.X...XXO.
        ...O...O.XXOO...O..
        ..X..XX.OOOO.OOO.O.
        ...OXO..OX..XXXXX..
        .X..O.OOX.OOXXOX...
        .XOOO..XXXXXOOOOX..
        XO.XOX...XOOO.OX.X.
        O..O.X..XO.OXX..X..
        ..O.OX.XXOOXO..X...
        ...O.X.OXO.XO......
        ........O.OX.......
        """;

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["game"] = Show,
        ["game-chat"] = ShowFullChat,
        ["game-phrases"] = ShowPhrases,
        ["game-emoji"] = ShowEmoji,
        ["game-more"] = ShowSecondMenu,
        ["game-judgement"] = ShowJudgement,
        ["game-ai"] = ShowAi,
        ["game-try"] = ShowTry,
        ["game-try-more"] = () =>
        {
            ShowTry();
            Press.Button("MoreBtn");
        },
        ["game-byoyomi"] = ShowByoYomi,
        ["game-last-seconds"] = ShowLastSeconds,
        ["game-first-move"] = ShowFirstMove,
        ["game-offline"] = ShowOffline,
        ["game-history"] = ShowHistory,
        ["game-captures"] = ShowCaptureGame,
        ["game-end"] = ShowEnd,
        ["game-won"] = ShowWin,
        ["game-won-unpaid"] = ShowUnpaidWin,
        ["game-lost"] = ShowLoss,
        ["game-grade"] = ShowNewGrade,
    };

    static PlayerBlock Own => new("听松", UIHelper.GetGradeString(22), Avatar(1), "", 86, 1, long.MaxValue);
    static PlayerBlock Opponent => new("半山灯火", UIHelper.GetGradeString(22), Avatar(3), "", 86, 0, 0);

    static void ShowSecondMenu() => Show(view =>
    {
        view.PutTempStone(3, 7, StoneColor.SC_WHITE, isValid: true, isTransparent: true, withCrossLine: true);
        view.SetBottomTab(showsMovePad: true);
        view.ShowMore(true);
        // The game is a ranked one.
        view.ShowRights([("RetractBtn", false)]);
    });

    static void ShowJudgement() => Show(view =>
    {
        view.SetGameMenuBtnSelect(GameMenuButton.PosjudgementBtn, true);
        view.SetPosjudementStr(new(
            StrUtil.GetStr("黑领先{0}目", 3), StrUtil.GetStr("{0}贴{1}目", StrUtil.GetStr("黑"), 7.5),
            "听松", StrUtil.GetStr("白 {0} 目", 172), StrUtil.GetStr("提 {0} 子", 4),
            "半山灯火", StrUtil.GetStr("黑 {0} 目", 182), StrUtil.GetStr("提 {0} 子", 11)));
    });

    static void ShowAi() => Show(view =>
    {
        view.OfferAi(analysis: true);
        view.Hint.RefreshOrLenUI(true);
        view.Analysis.SetAnalysisInfo(64, StrUtil.GetStr("黑领先{0}目", 3));
        view.ShowMore(true);
    });

    static void ShowTry() => Show(view =>
    {
        view.SetGameMenuBtnSelect(GameMenuButton.OrLenTryBtn, true);
        view.ChangeStopAiStudyText(StrUtil.GetStr("结束试下"));
    });

    static void ShowByoYomi() => Show(view =>
    {
        view.SetThisTurnRoundInfo(PlayerSide.Own, "00:23", Periods(2), ClockPhase.ByoYomi);
        UIDialog.Show("对方请求和棋，是否同意？", UIDialog.UIDialogType.YESNO, timer: 12, position: AlertPosition.Bottom);
    });

    static void ShowLastSeconds() => Show(view =>
    {
        view.SetThisTurnRoundInfo(PlayerSide.Own, "00:08", Periods(1), ClockPhase.LastSeconds);
        view.SetThisTurnRoundInfo(PlayerSide.Opponent, "00:30", Periods(3), ClockPhase.ByoYomi);
        view.SetPassed(PlayerSide.Opponent);
        Tips.Show(StrUtil.GetStr("对方停了一手(双方同时停一手时将强制终局)"));
    });

    static void ShowFirstMove() => Show(view =>
    {
        view.SetThisTurnRoundInfo(PlayerSide.Own, "00:20", StrUtil.GetStr("第一手"), ClockPhase.FirstMove);
        view.SetThisTurnRoundInfo(PlayerSide.Opponent, "20:00", StrUtil.GetStr("{0}s加秒", 10), ClockPhase.MainTime);
        view.SetCurRoundNum(1);
        view.RefreshBoard(Position(string.Join('\n', ["X........", .. Enumerable.Repeat(".........", 8)]), lastRow: 0, lastCol: 0));
    });

    static void ShowOffline() => Show(view =>
    {
        view.OnWhoIsOffLine(PlayerSide.Opponent);
        view.SetRightOffLineTime(23);
        view.SetGameType(CenterType.OpponentHistory);
        view.SetTimeBj(PlayerSide.Opponent);
    });

    static void ShowHistory() => Show(view =>
    {
        UserInfoData.Inst.Self.country = CountryCode.CC_CN;
        view.SetGameType(CenterType.OpponentHistory);
        view.SetShowHistoryInfo(new()
        {
            white_info = new() { recent_win = 7, recent_lost = 3, mutual_win = 2 },
            black_info = new() { recent_win = 4, recent_lost = 6, mutual_win = 1 },
            match_info =
            {
                new() { date_time = 1_773_477_720, winner_nickname = "半山灯火", winner_username = "Lantern", winner_country = 86, winner_grade = 22, result_type = 2, result_value = -1, total_round = 187 },
                new() { date_time = 1_771_230_000, winner_nickname = "听松", winner_username = "Tingsong", winner_country = 86, winner_grade = 21, result_type = 1, result_value = 350, total_round = 264 },
            },
        });
        Press.Button("HistoryBtn");
    });

    static void ShowCaptureGame() => Show(view =>
    {
        view.SetGameType(CenterType.Captures);
        view.SetChiZiInfo(StrUtil.GetStr("吃5子胜"), 3, 2, StrUtil.GetStr("{0}分钟{1}秒{2}次", 10, 30, 3));
        view.SetUserInfoHide(isOpponentHidden: true);
    });

    static void ShowEnd() => Show(view => view.WaitWinnerEndVideosThen(StoneColor.SC_WHITE, () => { }));

    static void Show() => Show(_ => { });

    static void ShowFullChat() => Show(_ =>
    {
        Say(Own.Name, "这盘下得真漂亮，尤其是中央那一手飞，我当时完全没有看到，回头一定要好好复盘，多谢指教 /抱拳", "chat_huangjin");
        Say(Opponent.Name, "[b]/微笑/妙手 <a href='http://a'>棋谱</a>");
        Say(Own.Name, "/喝茶 慢慢来", "chat_huangjin");
    });

    static void ShowPhrases() => Show(_ => Press.Button("MenuBtn"));

    static void ShowEmoji() => Show(_ => Press.Button("EmojiBtn"));

    static void ShowWin() => ShowResult(ResultState.Win, "白 中 盘 胜", ["胜局+1"], coins: 120);

    static void ShowUnpaidWin() => ShowResult(ResultState.Win, "白 中 盘 胜", ["胜局+1", "同一对手每天只奖励一次"], coins: 0);

    static void ShowLoss() => ShowResult(ResultState.Lose, "黑 超 时 负", ["败局+1"], coins: 0);

    static void ShowNewGrade() =>
        AppUIManager.Inst.OpenFGUIByWindow(new QivGameEndUpView(new QivGameEndUpInfo(Own.Name, Own.Avatar, 5, IsDan: true)));

    static void ShowResult(ResultState state, string result, string[] changes, long coins)
    {
        SceneMgr.Inst.Show(SceneType.GameEndScene);
        var view = (QivGameEndView)SceneMgr.Inst.CurrentScene!;
        view.InitUserInfoDetial(Own, Opponent, StoneColor.SC_WHITE);
        view.ShowResultState(state);
        view.SetResultDesc(StrUtil.GetStr(result));
        view.SetResultText(string.Join(" · ", changes.Select(change => StrUtil.GetStr(change))), coins);
        view.SetButtons(StrUtil.GetStr("重新匹配"), canContinue: true);
        if (state == ResultState.Lose)
            view.DisableContinue();
        view.RefreshBoard(Position(FinishedGame, lastRow: 9, lastCol: 3));
    }

    public static void Show(Action<QivGameView> change)
    {
        SceneMgr.Inst.Show(SceneType.GamingScene);
        var view = (QivGameView)SceneMgr.Inst.CurrentScene!;
        var title = StrUtil.GetStr("{0} {1}", StrUtil.GetStr("升降级"), StrUtil.GetStr("分先"));
        var rule = new GameRule { chessRule = ChessRule.CHINA, komi = 375 };
        view.InitThisCombactInfo(title, "20418", UIHelper.GetRuleOfHead(rule), UIHelper.GetKomiOfHead(rule));
        view.InitUserInfoDetial(Own, Opponent, StoneColor.SC_WHITE);
        view.SetUserInfoHide(isOpponentHidden: false);
        view.ShowOnLine(36, 0);
        view.SetCurRoundNum(87);
        view.SetThisTurnRoundInfo(PlayerSide.Own, "07:41", Periods(3), ClockPhase.MainTime);
        view.SetThisTurnRoundInfo(PlayerSide.Opponent, "05:16", Periods(3), ClockPhase.MainTime);
        view.SetTimeBj(PlayerSide.Own);
        view.RefreshBoard(Position(MiddleGame, lastRow: 3, lastCol: 8));
        Say(StrUtil.GetStr("系统消息"), StrUtil.GetStr("请文明对局，祝您棋开得胜"));
        Say(Opponent.Name, StrUtil.GetStr("请多指教"));
        Say(Own.Name, "您好，请指教");
        Say(Opponent.Name, "这里要算清楚了");
        change(view);
    }

    static void Say(string name, string text, params string[] badges)
    {
        IOSChatHallController.Inst.SettleHallDetailInfoData(new()
        {
            iType = ChatInfo.Type.Text,
            iSSystemNotify = name != Own.Name && name != Opponent.Name,
            m_chatPlayerInfo = new() { szNick = name, HeadTags = badges },
            msg_content = QivChatHelp.DecodeRichText(text),
        });
    }

    public static BoardShown Position(string diagram, int lastRow, int lastCol)
    {
        var rows = diagram.Split('\n');
        var cells = new BoardCell[rows.Length, rows.Length];
        for (var row = 0; row < rows.Length; row++)
            for (var col = 0; col < rows.Length; col++)
                cells[row, col] = new BoardCell
                {
                    stone = (StoneColor)".XO".IndexOf(rows[row][col]),
                    round = (row, col) == (lastRow, lastCol) ? 87 : 0,
                };
        return new(cells, rows.Length, IsTry: false, StartRound: 1, LastRound: 88, SHOW_ROUND_TYPE.NO_ROUND, NumberCount: 0, [], PlayerSide.None);
    }

    static string Periods(int left) => StrUtil.GetStr("{0}次{1}s", left, 30);

    static string Avatar(int number) => $"ui://CommonRes/avatar_{number}";
}
