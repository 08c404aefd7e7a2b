using Mochuan.Client.App;
using Mochuan.Client.Features.Lad;
using proto.game_ldvs;
using proto.game_ldvs_record;

namespace Mochuan.Gallery;

/// <summary>Problem battles and the question bank.</summary>
static class BattleSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["battle-lobby"] = ShowLobby,
        ["battle-matching"] = ShowMatching,
        ["battle-rule"] = () => Show(SceneType.LADSetRuleScene),
        ["battle-friends"] = ShowFriends,
        ["battle"] = ShowBattle,
        ["battle-end"] = ShowEnd,
        ["battle-bank"] = () => ShowBank(SceneType.ZadaruvQuestionScene),
        ["battle-study"] = () => ShowBank(SceneType.QuestionStudyScene),
    };

    static proto.game_ldvs.GameRule Rule => new() { question_num = 8, each_time_s = 60, max_player_count = 4 };

    static void Show(string screen) => AppUIManager.Inst.CreatSceneUI(screen);

    static void ShowLobby()
    {
        UserInfoData.Inst.Self.userName = "听松";
        LADChoiceData.Inst.SetFields([new() { field_id = 201, field_name = "随机匹配", match_type = (proto.game_match.MatchType)1, ldvs_rule = Rule }]);
        LADChoiceData.Inst.SetRecord(new() { result = 0, win_count = 17, did_exercise_count = 342 });
        Show(SceneType.LADChoiceScene);
    }

    static void ShowMatching()
    {
        LADChoiceData.Inst.SetMatch(new() { time_out_ms = 28000, room_info = new() { rule = Rule } });
        Show(SceneType.LADMatchScene);
    }

    static void ShowFriends()
    {
        LADInviteData.Inst.SetLADInviteInfo(new() { owner_uid = 7, rule = Rule, players = { new() { uid = 7, nickname = "松下童子", grade = 23 } } }, 583);
        Show(SceneType.LADInviteScene);
    }

    static List<PlayerStatus> Players() =>
        [Player(7, "松下童子", 1, 1, 1), Player(UserInfoData.Inst.Self.uid, "听松", 1, 1), Player(8, "石上清泉", 1, 2, 1), Player(9, "江上数峰", 3, 1)];

    static PlayerStatus Player(long uid, string name, params int[] answers)
    {
        var player = new PlayerStatus { uid = uid, nickname = name, grade = 22, online_status = uid == 9 ? 2 : 1 };
        player.answered_status.AddRange(answers.Select(answer => new QuestionAnswerStatus { answer_result = answer }));
        return player;
    }

    static void ShowBattle()
    {
        var data = ZadaruvQuestionData.Inst;
        (data.EnterRoomResponse, data.PlayerStatusList) = (new() { game_rule = Rule }, Players());
        data.AddQuestionInfo(new()
        {
            question = new() { idx = 2, chessbook = ProblemSamples.Problem, knowledge_desc = "黑先杀" },
            question_time = new() { time_left_ms = 42000 },
        });
        SkillManagerData.Inst.SetSkillCurGameState(
            Enumerable.Range(1, 4).Select(type => new RoomSkillCard { skill_type = type, skill_count = 2, is_valid_count = true }));
        Show(SceneType.QustionGamingScene);
    }

    static void ShowEnd()
    {
        ZadaruvQuestionData.Inst.Result = new() { rank = 1, money_add = 300 };
        ZadaruvQuestionData.Inst.Result.player_status.AddRange(Players());
        Show(SceneType.LADEndScene);
    }

    static void ShowBank(string screen)
    {
        var bank = ZadaruvQuestionBankData.Inst;
        var list = bank.Lists[ExerciseListType.TYPE_DID_EXERCISE].Questions;
        for (var index = 0; index < 6; index++)
            list.Add(new() { chessbook = ProblemSamples.Problem, level_desc = "初级", knowledge_desc = "角上杀棋", last_did_time = 1798000000, is_favorite = index == 1 });
        (bank.curDoingQuestion, bank.lastOffset) = (list[0], 0);
        Show(screen);
    }
}
