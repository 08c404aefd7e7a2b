using Mochuan.Client.App;
using Mochuan.Client.Features.Modes;
using Mochuan.Client.Features.Play;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Online.Web;
using proto.ai_svr;

namespace Mochuan.Gallery;

/// <summary>The screens before a game, as they are with many players about.</summary>
static class ModeSamples
{
    const int AiPanel = 5;

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["play-modes"] = ShowModes,
        ["play-ai"] = ShowAi,
        ["play-ai-small-board"] = () =>
        {
            ShowAi();
            Press.Option("boardSize", 1);
        },
        ["matching"] = ShowMatching,
        ["play-ai-choice"] = () => SelectAiRule.Show(StrUtil.GetStr("棋力"), _ => { }, [.. Enumerable.Range(12, 12).Select(grade => UIHelper.GetGradeString(grade))], 2),
    };

    static List<PlayTypeItem.PlayTypeInfo> PlayTypes =>
        GameConfigMgr.Inst.GameChoiceConfigListByType(PlayTypeItem.ChoiceSceneType.New_Board_19)[0].typeInfos;

    static void ShowModes()
    {
        foreach (var (playType, players) in PlayTypes.Zip([1284, 976, 431, 88]))
            playType.OnlineNum = players;
        SceneMgr.Inst.Show(SceneType.GameModeSelect);
    }

    static void ShowAi()
    {
        AppData.Inst.currentPanel = AiPanel;
        SceneMgr.Inst.Show(SceneType.GameModeSelect);
        GradeName beginner = new() { name = "入门", grade_begin = 0, grade_end = 3 };
        ((GameModeSelectView)SceneMgr.Inst.CurrentScene!).Learn(ChessRule.CHINA,
        [
            new() { broad_size = BoardSize.BS_13, grade_name = { beginner } },
            new() { broad_size = BoardSize.BS_19, grade_name = { beginner } },
        ]);
        Msgs.Inst.Fire(eEventType.AICHESS_AGAINST_AI_PRIVILEGE_INFO, new GetAgainstAiPrivilegeInfoResponse { result = 0, count = 3 });
    }

    static void ShowMatching()
    {
        GameResultData.Inst.PlayTypeInfo = PlayTypes[0];
        GameResultData.Inst.PlayingType = GameType.GT_PROMOTION;
        SceneMgr.Inst.Show(SceneType.MatchingScene);
    }
}
