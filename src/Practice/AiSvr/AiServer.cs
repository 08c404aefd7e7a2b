using Mochuan.Client.Features.Play;
using proto.ai_svr;
using proto.error;
using proto.game;

namespace Mochuan.Practice.AiSvr;

/// <summary>Games against the service's own players.</summary>
public sealed class AiServer(GameServer games, AccountStore accounts, HousePlayers house) : IFeatureServer
{
    const int MainSeconds = 1800, PeriodSeconds = 30, Periods = 3, OfflineSeconds = 300;
    const int GamesADay = 99;

    static readonly int[] boardSizes = [BoardSize.BS_9, BoardSize.BS_13, BoardSize.BS_19];

    enum Colour { ByLot, Black, White }

    public int ServerType => Servers.AI_SVR;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        switch ((ClientMessageID)messageId)
        {
            case ClientMessageID.GET_AI_GRADE_CFG:
                from.Send(ServerType, messageId, Grades());
                break;
            case ClientMessageID.GET_AGAINST_AI_PRIVILEGE_INFO:
                from.Send(ServerType, messageId, new GetAgainstAiPrivilegeInfoResponse
                {
                    result = 0,
                    member_level = 0,
                    count = GamesLeft(from.Uid),
                    chess_vip = 0,
                    // Otherwise the client would ask the coach's service for a trial, and there is none here.
                    ai_coach_ai_game_trial_obtained = true,
                });
                break;
            case ClientMessageID.PLAY_AGAINST_AI_BY_GRADE when NetMessage.DecodeProto<PlayAgainstAiByGradeRequest>(body.Span) is { } request:
                from.Send(ServerType, messageId, Play(from.Uid, request));
                break;
        }
    }

    static GetAiGradeGfgResponse Grades()
    {
        var answer = new GetAiGradeGfgResponse { result = 0 };
        foreach (var size in boardSizes)
        {
            var board = new BroadSizeGradeCfg { broad_size = size };
            board.grade_name.AddRange(HousePlayers.Bands.Select(band =>
                new GradeName { name = band.Name, grade_begin = band.Grade, grade_end = band.Grade }));
            answer.broad_grade_cfg.Add(board);
        }
        return answer;
    }

    int GamesLeft(long uid) => GamesADay - accounts.Games.Count(game =>
        game.PlayingType == (int)PlayingType.E_PlayingType_AI && game.IsOf(uid) && game.Ended.ToLocalTime().Date == DateTime.Today);

    PlayAgainstAiByGradeResponse Play(long uid, PlayAgainstAiByGradeRequest request)
    {
        if (games.IsPlaying(uid))
            return new PlayAgainstAiByGradeResponse { result = (int)ErrorCode.NEC_PLAYER_ALREADY_IN_GAME };
        if (GamesLeft(uid) <= 0)
            return new PlayAgainstAiByGradeResponse { result = PlayErrors.NoAiGamesLeftToday };
        if (!boardSizes.Contains(request.broad_size ?? 0) || request.handicap is < 0 or > 9
            || (request.half == 1 && (request.broad_size != BoardSize.BS_19 || request.handicap > 1)))
            return new PlayAgainstAiByGradeResponse { result = (int)ErrorCode.NEC_MAKE_RULE_FAILED };

        var person = new Seat(accounts.ByUid(uid)!);
        var opponent = house.Sit(request.grade ?? 0);
        var isBlack = (Colour)(request.color ?? 0) switch
        {
            Colour.Black => true,
            Colour.White => false,
            _ => Random.Shared.Next(2) == 0,
        };
        var rule = Rule(request);
        (rule.black_uid, rule.white_uid) = isBlack ? (uid, opponent.Uid) : (opponent.Uid, uid);
        var match = request.half == 1 ? new Match(rule, [.. HouseGames.MiddleGame().Stones()]) : new Match(rule);
        var key = games.Open(match, new FieldCfg { field_name = "人机对弈", board_size = rule.boardsize }, person, opponent).Key;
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
