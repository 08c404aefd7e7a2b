using proto.game_ldvs;
using proto.game_skill;
using static proto.game_ldvs.LDVSGameMessageID;
using BattleRule = proto.game_ldvs.GameRule;

namespace Mochuan.Practice.Problems;

/// <summary>The rooms in which players race through life-and-death problems.</summary>
public sealed class BattleServer(PracticeContext practice)
{
    const int RoomGone = (int)ConstCfg.ErrorCode.NEC_LDVS_NO_SUCH_ROOM, NotNow = 135002;
    const int ServerId = 1;

    /// <summary>With the service they end void: nobody loses one, and used cards come back.</summary>
    readonly List<Battle> battles = [];
    int lastRoomId;

    internal int People => battles.Sum(battle => battle.People.Count());

    public static void AddTo(PracticeContext practice)
    {
        var (rooms, server) = (practice.Battles, practice.Gateway.Server(Servers.SVR_TYPE_GAME_LDVS));
        server.On(LDVS_HEART_BEAT_REQUEST, _ => new HeartBeatResponse { result = 0 });
        server.On(LDVS_ENTER_ROOM_REQUEST, from =>
            rooms.Seat(from.Uid) is ({ IsOver: false } battle, var player) ? battle.Enter(player) : new EnterRoomResponse { result = RoomGone });
        server.On<ReportAnswerResultRequest, ReportAnswerResultResponse>(LDVS_REPORT_ANSWER_RESULT_REQUEST, (from, request) =>
            (rooms.Seat(from.Uid) is var (battle, player) ? battle.Answer(player, request.answer_result) : null) ?? new() { result = NotNow });
        // Answers are judged on the device, so single moves are of no use here.
        server.Ignore(LDVS_SET_PIECE);
        server.On<AgreeRestartRequest, AgreeRestartResponse>(LDVS_AGREE_RESTART_REQUEST, rooms.Agree);
        server.On(LDVS_EXIT_ROOM_REQUEST, from =>
        {
            rooms.Leave(from.Uid);
            return new ExitRoomResponse { result = 0 };
        });

        server.On<FengHuangNiePanRequest, FengHuangNiePanResponse>(LDVS_FENG_HUANG_NIE_PAN, (from, request) =>
            rooms.Play(from, EnSkillType.EST_FengHuangNiePan, request.exercise_idx) is var (key, question)
                ? new() { result = 0, room_key = key, exercise_idx = request.exercise_idx, question_info = question }
                : new() { result = NotNow });
        server.On<QiShenFuTiRequest, QiShenFuTiResponse>(LDVS_QI_SHEN_FU_TI, (from, request) =>
            rooms.Play(from, EnSkillType.EST_QiShenFuTi, request.exercise_idx) is var (key, _)
                ? new() { result = 0, room_key = key, exercise_idx = request.exercise_idx }
                : new() { result = NotNow });
        server.On<YiHuaJieMuRequest, YiHuaJieMuResponse>(LDVS_YI_HUA_JIE_MU, (from, request) =>
            rooms.Play(from, EnSkillType.EST_YiHuaJieMu, request.exercise_idx) is var (key, question)
                ? new() { result = 0, room_key = key, exercise_idx = request.exercise_idx, question_info = question }
                : new() { result = NotNow });
        server.On<DouZhuanXingYiRequest, DouZhuanXingYiResponse>(LDVS_DOU_ZHUAN_XING_YI, (from, request) =>
            rooms.Play(from, EnSkillType.EST_DouZhuanXingYi, request.exercise_idx) is var (key, question)
                ? new() { result = 0, room_key = key, exercise_idx = request.exercise_idx, question_info = question }
                : new() { result = NotNow });

        practice.Gateway.Left += session =>
        {
            if (rooms.Seat(session.Uid) is var (battle, player))
                battle.TellPresence(player);
        };
        practice.EachFrame(rooms.Step);
    }

    /// <summary>The room of the battle that this user is in the middle of.</summary>
    public RoomKey? RunningBattle(long uid) => Seat(uid) is ({ IsOver: false } battle, _) ? battle.Key : null;

    internal RoomKey Open(BattleRule rule, int matchType, List<Account> players)
    {
        players.ForEach(player => Leave(player.Uid));
        var key = new RoomKey
        {
            server_type = Servers.SVR_TYPE_GAME_LDVS,
            server_id = ServerId,
            room_id = ++lastRoomId,
            create_time = practice.Now.ToUnixTimeSeconds(),
        };
        var battle = new Battle(practice, key, rule, matchType, players);
        battles.Add(battle);
        practice.Database.IfUndone(() => battles.Remove(battle));
        return key;
    }

    internal void Leave(long uid)
    {
        if (Seat(uid) is var (battle, player))
            battle.Leave(player);
    }

    /// <summary>A user sits in one room at most, so the room that a request names decides nothing.</summary>
    (Battle, Contestant)? Seat(long uid) => battles.Find(battle => battle.Find(uid) is not null) is { } found ? (found, found.Find(uid)!) : null;

    AgreeRestartResponse Agree(Session from, AgreeRestartRequest request)
    {
        if (Seat(from.Uid) is not var (battle, player))
            return new() { result = RoomGone };
        if (!battle.IsOver)
            return new() { result = NotNow };
        battle.Agree(player, request.is_agree == true);
        return new() { result = 0 };
    }

    (RoomKey, QuestionInfo)? Play(Session from, EnSkillType card, CheckExer? problem) =>
        Seat(from.Uid) is var (battle, player) && battle.TryPlay(player, card, problem?.exercise_idx) ? (battle.Key, player.Question()) : null;

    void Step(double seconds)
    {
        battles.RemoveAll(battle => battle.IsClosed);
        battles.ForEach(battle => battle.Step(seconds));
    }
}
