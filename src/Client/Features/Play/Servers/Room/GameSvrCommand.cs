using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>What the client asks of the room where the user plays.</summary>
public static partial class GameSvrCommand
{
    const int ClientGameVersion = 1;

    static RoomKey Room => GameSvrMgr.Inst.GetRoomKey();

    /// <summary>The last sequence stamp seen: the server refuses what is asked on an older position.</summary>
    static CheckSyn Stamp => new() { syn_seq_id = GameData.Inst.CheckSyn_Seq };

    // The room

    public static void ReqReady() => SendMsgToGameSvr(GoGameMessageID.GC_READY_REQUEST);

    public static void HeartBeatRequest() => SendMsgToGameSvr(GoGameMessageID.GC_HEART_BEAT_REQUEST, new HeartBeatRequest
    {
        client_time_us = UtilityTools.GetMillSecondsTimeStamp(),
        client_game_version = ClientGameVersion,
        room_key = Room,
    }, GameConfigMgr.Inst.GameSvrHeartBeatOutOfTime);

    public static void ReqSynGameTime()
    {
        SendMsgToGameSvr(GoGameMessageID.GC_FETCH_GAME_COUNTDOWN_REQUEST, new FetchGameCountdownRequest { room_key = Room });
        GameData.Inst.SetLastSendTimeStamp(UtilityTools.GetMillSecondsTimeStamp());
    }

    public static void FetchGameEnvRequset() =>
        SendMsgToGameSvr(GoGameMessageID.GC_FETCH_GAME_ENV_REQUEST, new FetchGameEnvRequest { room_key = Room });

    public static void ReconnectGameEnvRequest() => SendMsgToGameSvr(GoGameMessageID.GC_RECONNECT_GAME_REQUEST);

    public static void CapitalMultiRequest(int odd) => SendMsgToGameSvr(GoGameMessageID.GC_CAPITAL_MULTI_REQUEST, new CapitalMultiRequest { multi_times = odd });

    // Moves

    public static void GameSetPieceRequest(int x, int y, StoneColor color) => SendMsgToGameSvr(
        GoGameMessageID.GC_SET_PIECE_REQUEST,
        new SetPieceRequest { x = x, y = y, color = (proto.game.StoneColor)color, check_syn = Stamp });

    /// <param name="stamp">That of the position in which the user has passed.</param>
    public static void GameSkipSetPieceRequest(int stamp) =>
        SendMsgToGameSvr(GoGameMessageID.GC_SKIP_SET_PIECE_REQUEST, new SkipSetPieceRequest { check_syn = new() { syn_seq_id = stamp } });

    public static void GameUndoSetPieceRequest() =>
        SendMsgToGameSvr(GoGameMessageID.GC_UNDO_SET_PIECE_REQ_REQUEST, new UndoSetPieceRequest { check_syn = Stamp });

    public static void UndoSetPieceAnswerRequest(bool accept) =>
        Answer(GoGameMessageID.GC_UNDO_SET_PIECE_ANSWER_REQUEST, new UndoSetPieceAnswerRequest { accept = accept });

    /// <summary>The AI has waited for its pupil to read a hint: it may move now.</summary>
    public static void AiGoOnRequest() => SendMsgToGameSvr(GoGameMessageID.GC_AI_GO_ON, new AiGoOnRequest { room_key = Room });

    /// <summary>Takes the user's last move against the AI back, and the AI's answer if there is one.</summary>
    public static void UndoOneOrTwoRequest() => SendMsgToGameSvr(GoGameMessageID.GC_UNDO_ONE_OR_TWO, new UndoOneOrTwoRequest { room_key = Room });

    // Ways to end a game

    public static void CalculateRequest() => SendMsgToGameSvr(GoGameMessageID.GC_CALCULATE_REQUEST, new CalculateRequest());

    public static void CalculateAnswerRequest(bool accept, CalculateProcessType type) =>
        Answer(GoGameMessageID.GC_CALCULATE_ANSWER_REQUEST, new CalculateAnswerRequest { accept = accept, type = type });

    public static void ForceCalculateRequest() => SendMsgToGameSvr(GoGameMessageID.GC_FORCE_CALCULATE_REQUEST, new ForceCalculateRequest(), GameTimes.Judge);

    public static void AIJudgeRequest() => SendMsgToGameSvr(GoGameMessageID.GC_AI_JUDGE_REQUEST, new AiJudgeRequest { check_syn = Stamp }, GameTimes.Judge);

    public static void Resign() => SendMsgToGameSvr(GoGameMessageID.GC_GIVE_UP_REQUEST);

    public static void DrawRequest() => SendMsgToGameSvr(GoGameMessageID.GC_DRAW_REQUEST);

    public static void AnswerDrawRequset(bool accept) =>
        Answer(GoGameMessageID.GC_DRAW_ANSWER_REQUEST, new DrawAnswerRequest { accept = accept });

    /// <summary>Claims the win at this move, and asks the opponent to concede it.</summary>
    public static void AdmitWinRequest(int hand) => SendMsgToGameSvr(GoGameMessageID.GC_ADMIT_WIN_REQUEST, new AdmitWinRequest { room_key = Room, hand = hand });

    public static void AnswerAdmitWinRequest(bool accept, long requesterUid) => Answer(
        GoGameMessageID.GC_ADMIT_WIN_ANSWER_REQUEST, new AdmitWinAnswerRequest { accept = accept, room_key = Room, requester_uid = requesterUid });

    /// <summary>Asks for a territory estimate of a board, and returns the position that was sent.</summary>
    public static string PosJudgeRequst(BoardData board, Rules.Model.GameRule rule)
    {
        var position = board.GetPieces();
        var komi = (rule.KomiInCount / 100f).ToString(CultureInfo.InvariantCulture);
        PosJudgeRequst(position, board.size, board.currStone, komi, board.blackTaken, board.whiteTaken);
        return position;
    }

    /// <summary>Asks for a territory estimate of a position.</summary>
    /// <param name="komi">In points.</param>
    public static void PosJudgeRequst(string status, int boardSize, StoneColor curStoneColor, string komi, int blackCapture, int whiteCapture) =>
        SendMsgToGameSvr(GoGameMessageID.GC_JUDGMENT_FORMS_REQUEST, new JudgmentFormsRequest
        {
            status = status,
            komi = komi,
            black_capture = blackCapture,
            white_capture = whiteCapture,
            board_size = boardSize,
            cur_stone_color = (int)curStoneColor,
            room_key = Room,
        });

    // Another game with the same opponent

    public static void XuZhanRequest() => SendMsgToGameSvr(GoGameMessageID.GC_CONTINUE_GAME_REQUEST, new ContinueGameRequest { room_key = Room });

    public static void OnXuZhanInvitedRequest(bool accept) =>
        SendMsgToGameSvr(GoGameMessageID.GC_CONTINUE_GAME_ANSWER_REQUEST, new ContinueGameAnswerRequest { accept = accept, room_key = Room });

    public static void CancelXuZhanRequest() =>
        SendMsgToGameSvr(GoGameMessageID.GC_CONTINUE_GAME_CANCEL, new ContinueGameCancelRequest { room_key = Room });

    /// <summary>An answer to the opponent. The user reads of no silence: he has nothing to repeat, since the room asks again if need be.</summary>
    static void Answer<T>(GoGameMessageID msgID, T answer) where T : class, IExtensible =>
        World.Current.RunFor(Push.OfTheGame, () => SendMsgToGameSvr(msgID, answer));

    /// <summary>A request without a body.</summary>
    static void SendMsgToGameSvr(GoGameMessageID msgID) => SendMsgToGameSvr<GameSvrRoomMsgResponse>(msgID, null);

    /// <summary>Sends nothing without a room: its key names the server.</summary>
    static void SendMsgToGameSvr<T>(GoGameMessageID msgID, T? request, int outOfTime = ChannelMgr.OutOfTime) where T : class, IExtensible
    {
        if (GameSvrMgr.Inst.HasRoomKey)
            ChannelMgr.Inst.SendQGWChannelMsg((int)msgID, request, GameSvrMgr.Inst.Server_type, GameSvrMgr.Inst.Server_id, outOfTime);
    }
}
