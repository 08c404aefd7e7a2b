using proto.ai_svr;
using proto.error;
using proto.game;

namespace Mochuan.Practice.Ai;

/// <summary>Games against the service's own players.</summary>
sealed class AiServer(PracticeContext practice)
{
    public const int GamesADay = 99;

    const int MainSeconds = 1800, PeriodSeconds = 30, Periods = 3, OfflineSeconds = 300;
    const string GamesCounter = "ai.games";

    static readonly int[] BoardSizes = [BoardSize.BS_9, BoardSize.BS_13, BoardSize.BS_19];

    enum Colour { ByLot, Black, White }

    public static void AddTo(PracticeContext practice)
    {
        var ai = new AiServer(practice);
        var server = practice.Gateway.Server(Servers.AI_SVR);
        server.On(ClientMessageID.GET_AI_GRADE_CFG, _ => Grades());
        server.On(ClientMessageID.GET_AGAINST_AI_PRIVILEGE_INFO, ai.Privileges);
        server.On<PlayAgainstAiByGradeRequest, PlayAgainstAiByGradeResponse>(ClientMessageID.PLAY_AGAINST_AI_BY_GRADE, ai.Play);
        practice.Games.Finished += ai.Count;
    }

    GetAgainstAiPrivilegeInfoResponse Privileges(Session from) => new()
    {
        result = 0,
        member_level = (int)practice.Memberships.MemberType(from.Uid),
        count = GamesLeft(from.Uid),
        chess_vip = practice.Memberships.Has(from.Uid, MemberTier.Study) ? 1 : 0,
        ai_coach_vip_deadline = practice.Coach.MemberUntil(from.Uid),
        // Whoever has paid for the coach keeps the trial for later.
        ai_coach_ai_game_trial_obtained = practice.Coach.IsMember(from.Uid) || practice.Coach.HadTrial(from.Uid, againstAi: true),
        ai_coach_ai_game_trial_remain_count = practice.Coach.PassesLeft(from.Uid, againstAi: true),
    };

    static GetAiGradeGfgResponse Grades()
    {
        var answer = new GetAiGradeGfgResponse { result = 0 };
        foreach (var size in BoardSizes)
        {
            var board = new BroadSizeGradeCfg { broad_size = size };
            board.grade_name.AddRange(HousePlayers.Bands.Select(band =>
                new GradeName { name = band.Name, grade_begin = band.Grade, grade_end = band.Grade }));
            answer.broad_grade_cfg.Add(board);
        }
        return answer;
    }

    /// <summary>A member's games never run out.</summary>
    int GamesLeft(long uid) =>
        GamesADay - (practice.Memberships.Rank(uid) == MemberTier.None && !practice.Coach.IsMember(uid) ? practice.Counters.Today(uid, GamesCounter) : 0);

    void Count(PlayedGame game)
    {
        if (game.PlayingType == (int)PlayingType.E_PlayingType_AI)
            practice.Counters.Add(practice.Accounts.ByUid(game.Black) is { IsHouse: true } ? game.White : game.Black, GamesCounter);
    }

    PlayAgainstAiByGradeResponse Play(Session from, PlayAgainstAiByGradeRequest request)
    {
        var uid = from.Uid;
        if (practice.Games.IsPlaying(uid))
            return new PlayAgainstAiByGradeResponse { result = (int)ErrorCode.NEC_PLAYER_ALREADY_IN_GAME };
        if (GamesLeft(uid) <= 0)
            return new PlayAgainstAiByGradeResponse { result = PlayErrors.NoAiGamesLeftToday };
        if (!BoardSizes.Contains(request.broad_size ?? 0) || request.handicap is < 0 or > 9
            || (request.half == 1 && (request.broad_size != BoardSize.BS_19 || request.handicap > 1)))
            return new PlayAgainstAiByGradeResponse { result = (int)ErrorCode.NEC_MAKE_RULE_FAILED };

        var person = new Seat(practice.Accounts[uid]);
        var opponent = practice.House.Sit(request.grade ?? 0);
        var isBlack = (Colour)(request.color ?? 0) switch
        {
            Colour.Black => true,
            Colour.White => false,
            _ => practice.Chance.Next(2) == 0,
        };
        var rule = Rule(request);
        (rule.black_uid, rule.white_uid) = isBlack ? (uid, opponent.Uid) : (opponent.Uid, uid);
        var match = request.half == 1 ? new Match(rule, [.. HouseGames.MiddleGame(practice.Chance).Stones()]) : new Match(rule);
        var key = practice.Games.Open(match, new FieldCfg { field_name = "人机对弈", board_size = rule.boardsize }, person, opponent).Key;
        return new PlayAgainstAiByGradeResponse
        {
            result = 0,
            room_key = new() { svr_type = key.server_type, svr_id = key.server_id, room_id = key.room_id, create_time = key.create_time },
        };
    }

    static GameRule Rule(PlayAgainstAiByGradeRequest request)
    {
        var isCaptureGame = request.rule == (int)ChessRule.CHIZI;
        var boardSize = request.broad_size ?? BoardSize.BS_19;
        var handicap = isCaptureGame ? 0 : request.handicap ?? 0;
        return new GameRule
        {
            boardsize = boardSize,
            playing_type = (int)PlayingType.E_PlayingType_AI,
            game_type_tag = (int)GameTypeTag.GAME_TYPE_TAG_AI,
            handicap = handicap,
            komi = handicap == 0 && !isCaptureGame ? Match.AreaKomi : 0,
            jushi_time = MainSeconds,
            dumiao_time = PeriodSeconds,
            dumiao_num = Periods,
            chess_rule = (int)(isCaptureGame ? ChessRule.CHIZI : ChessRule.CHINA),
            chizi_capture_limit = isCaptureGame ? Match.CapturesThatWin(boardSize) : null,
            allow_retract = true,
            allow_judge_situation = true,
            allow_draw = true,
            additional_rule = 0,
            offline_timeout_time = OfflineSeconds,
            force_calculate_hand_limit = Fields.ForcedCountFrom(boardSize),
            hide_opponent_info_step = 0,
        };
    }
}
