using proto.game_ldvs;
using MatchType = proto.game_match.MatchType;

namespace Mochuan.Client.Features.Lad;

/// <summary>The battle that the user is in, as the server has told it.</summary>
public sealed class ZadaruvQuestionData : SessionSingleton<ZadaruvQuestionData>
{
    public int SvrID { get; set; }
    public int RoomID { get; set; }
    public EnterRoomResponse EnterRoomResponse { get; set; } = new();
    public List<PlayerStatus> PlayerStatusList { get; set; } = [];

    /// <summary>The newest problem dealt: the one on the board, or the one that follows the rest.</summary>
    public QuestionInfo CurQuestion { get; private set; } = new();

    /// <summary>The problem that reports and cards are about. During the rest after a wrong answer it is still the failed one.</summary>
    public int CurIndex { get; private set; }

    /// <summary>The result of the last battle.</summary>
    public GameOverNotify Result { get; set; } = new();

    /// <summary>The server has no further problem for this player.</summary>
    public bool GamingIsEnd => string.IsNullOrEmpty(CurQuestion.question?.chessbook);

    public bool IsFriendBattle => EnterRoomResponse.match_type == (int)MatchType.E_MatchType_LDVS_MANUAL;

    public int SecondsEach => EnterRoomResponse.game_rule?.each_time_s ?? 0;

    public int RestSeconds => Math.Max(1, (int)Math.Ceiling((CurQuestion.question_time?.punish_time_ms ?? 0) / 1000.0));

    public void AddQuestionInfo(QuestionInfo? info, bool ignoreHideTime = true)
    {
        CurQuestion = info ?? new();
        if (ignoreHideTime)
            InitNextIgnoreHideTimeCurQuestion();
    }

    public void InitNextIgnoreHideTimeCurQuestion() => CurIndex = CurQuestion.question?.idx ?? 0;

    public int GetQuestionTime() => ((CurQuestion.question_time?.time_left_ms ?? 0) - (CurQuestion.question_time?.punish_time_ms ?? 0)) / 1000;

    public string GetCurTitleText() =>
        StrUtil.GetStr("第{0}题{1}", CurIndex + 1, " " + StrUtil.GetStrVariable(CurQuestion.question?.knowledge_desc ?? ""));

    public string GetCurAnswerTime() => LADInviteData.TimeText(SecondsEach);

    public string GetChatText() => (MatchType?)EnterRoomResponse.match_type switch
    {
        MatchType.E_MatchType_LDVS_MANUAL => StrUtil.GetStr(
            "死活题对战（好友约战）已开始。共8题，每题答题时间为{0}，题目难度为{1}，落子是否需要确认可通过配置项修改。", GetCurAnswerTime(), LADInviteData.Inst.GetLevelString()),
        MatchType.E_MatchType_LDVS_AUTO => StrUtil.GetStr(
            "死活题对战（随机匹配）已开始。共8题，每题答题时间为{0}，题目难度随参与选手段位而不同，落子是否需要确认可通过配置项修改。", GetCurAnswerTime()),
        _ => StrUtil.GetStr("死活题对战 已开始。共8题，每题答题时间为{0}，题目难度随参与选手段位而不同，落子是否需要确认可通过配置项修改。", GetCurAnswerTime()),
    };

    public void UpdatePlayerStatus(PlayerStatus status)
    {
        if (PlayerStatusList.FindIndex(player => player.uid == status.uid) is not (>= 0 and var index))
            return;
        var known = PlayerStatusList[index];
        (status.nickname, status.username, status.country) = (known.nickname, known.username, known.country);
        PlayerStatusList[index] = status;
    }

    public void UpdatePlayerOnlineStatus(PlayerOnlineStatus status) =>
        PlayerStatusList.Find(player => player.uid == status.uid)?.online_status = status.online_status;
}
