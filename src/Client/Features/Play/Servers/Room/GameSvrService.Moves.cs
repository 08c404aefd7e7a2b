using proto.error;
using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>Moves, passes, clocks, and players going offline.</summary>
public sealed partial class GameSvrService
{
    bool ProcessMove(GoGameMessageID id, byte[]? bytes)
    {
        switch (id)
        {
            case GoGameMessageID.GC_SET_PIECE_REQUEST when Read<SetPieceResponse>(bytes, answer => answer.room_key) is { } played:
                OnMoveAnswer(played.result);
                return true;
            case GoGameMessageID.GC_SET_PIECE_NOTIFY when Read<SetPieceNotify>(bytes, move => move.room_key) is { } move:
                OnMove(move);
                return true;
            case GoGameMessageID.GC_SKIP_SET_PIECE_REQUEST when Read<SkipSetPieceResponse>(bytes, answer => answer.room_key) is { } passed:
                Screen?.OnstopOneHandBtnClickRsp(passed.result ?? -1);
                return true;
            case GoGameMessageID.GC_SKIP_SET_PIECE_NOTIFY when Read<SkipSetPieceNotify>(bytes, pass => pass.room_key) is { } pass:
                OnPass(pass);
                return true;
            case GoGameMessageID.GC_GAME_COUNTDOWN_NOTIFY when Read<GameCountdownNotify>(bytes, time => time.room_key) is { } time:
                CorrectGameTime(time);
                return true;
            case GoGameMessageID.GC_RESUME_COUNTDOWN_NOTIFY when Read<ResumeCountdownNotify>(bytes, resumed => resumed.room_key) is { } resumed:
                SynGameTime(resumed.countdown);
                CloseQuestion();
                ResumeClocks();
                return true;
            case GoGameMessageID.GC_FETCH_GAME_COUNTDOWN_REQUEST when Read<FetchGameCountdownResponse>(bytes, clocks => clocks.room_key) is { result: 0 } clocks:
                Log.Info($"The clocks came after {Data.GetRtlTime(UtilityTools.GetMillSecondsTimeStamp())} ms");
                clocks.countdowns.ForEach(CorrectGameTime);
                return true;
            case GoGameMessageID.GC_GAME_PAUSE_NOTIFY when Read<GamePauseNotify>(bytes, pause => pause.room_key) is { } pause:
                TakeStamp(pause.check_syn);
                StopClocks();
                Screen?.OnShowFlyCutSetPiecePause(pause.pause_time_s ?? 0);
                return true;
            case GoGameMessageID.GC_GAME_RESUME_NOTIFY when Read<GameResumeNotify>(bytes, end => end.room_key) is { } end:
                TakeStamp(end.check_syn);
                ResumeClocks();
                Screen?.OnShowFlyCutSetPiecePause(0);
                return true;
            case GoGameMessageID.GC_OPPONENT_OFFLINE_NOTIFY when Read<OpponentOfflineNotify>(bytes, notice => notice.room_key) is { } gone:
                OnOffline(gone);
                return true;
            case GoGameMessageID.GC_OPPONENT_RECONNECT_NOTIFY when Read<OpponentReconnectNotify>(bytes, notice => notice.room_key) is { } back:
                Screen?.OnPlayerOnlineStatus(Data.SetReconnectPlayerUid(back.reconnect_uid ?? 0));
                return true;
            default:
                return false;
        }
    }

    void OnMoveAnswer(int? result)
    {
        Screen?.On_Reset_PutStone_Status(isPlayed: result == 0);
        if (result == (int)ErrorCode.NEC_AI_JUDGING_RESULT)
            Tips.Show(StrUtil.GetStr("判棋中，不允许落子 "));
        else if (result == (int)ErrorCode.NEC_MINE_EXPLODED)
            Tips.Show(StrUtil.GetStr(" !踩到雷了! "));
        else if (result != 0)
            OnRefused(result ?? -1);
    }

    /// <summary>What the client has missed shows in the whole state. Otherwise the game goes on as it was, and only the code says that it has refused.</summary>
    void OnRefused(int result)
    {
        Log.Error($"The room refuses what the user has done: {result}");
        if (result is not ((int)ErrorCode.NEC_CHECK_SYC_ERROR or (int)ErrorCode.NEC_PLAYER_NOT_IN_GAME))
            Tips.Show(StrUtil.GetStr("操作异常，错误码：{0}", result));
        SloveSeqIsWrong();
    }

    /// <summary>Either player's move: the user's own come back like this too.</summary>
    void OnMove(SetPieceNotify move)
    {
        Screen?.On_Reset_PutStone_Status();
        if (move is not { x: { } x, y: { } y, color: { } color } || move.check_syn?.syn_seq_id == Data.CheckSyn_Seq)
            return;
        var placed = RoomManage.PlayRoomInst.SetPieceRemote(ChessUtil.GetServerSetPiece(x, y, (StoneColor)color));
        Data.Passer = StoneColor.SC_NONE;
        Data.SynGameTime((StoneColor)color, move.countdown);
        TakeStamp(move.check_syn);
        if (placed != PutStoneResult.PUTSTONE_SUCCESS)
        {
            Log.Error($"The move {x},{y} does not fit the board: {placed}");
            SloveSeqIsWrong();
        }
        Screen?.OnRefreshBoard(isMove: true);
        Screen?.OnShowFlyCutSetPieceAgain();
        if (move.uid != UserInfoData.Inst.Self.uid && move.next_step_interval_ms is > 0 and var wait)
            Screen?.OnDelayPutStone(wait / 1000.0);
    }

    void OnPass(SkipSetPieceNotify pass)
    {
        GameService.Pass(pass.uid ?? pass.countdown?.uid ?? 0, isAnnounced: (pass.reason ?? 0) == (int)SkipSetPieceReason.SkipSetPieceNormal);
        SynGameTime(pass.countdown);
        TakeStamp(pass.check_syn);
        Screen?.OnRefreshBoard();
    }

    /// <summary>A player's time while it runs. The server counts whole seconds: less than one ahead, it does not set the clock back.</summary>
    static void CorrectGameTime(GameCountdownNotify time)
    {
        if (Data.Clock(PlayerMgr.Inst.ColorOf(time.uid)) is not { } clock)
            return;
        clock.Set(
            Corrected(clock.JuShi, time.remaining_jushi_time ?? 0),
            Corrected(clock.DuMiao, time.remaining_dumiao_time ?? 0),
            time.remaining_dumiao_num ?? 0,
            time.remaining_offline_time ?? 0);

        static double Corrected(double own, int served) => served - own is >= 0 and < 1 ? own : served;
    }

    static void SynGameTime(GameCountdownNotify? time) => Data.SynGameTime(PlayerMgr.Inst.ColorOf(time?.uid), time);

    static void OnOffline(OpponentOfflineNotify gone)
    {
        var color = Data.SetOffLinePlayerUid(gone.offline_uid ?? 0);
        if (Data.Clock(color) is not { } clock)
            return;
        clock.Set(clock.JuShi, clock.DuMiao, clock.DuMiaoCiShu, gone.countdown_time ?? 0);
        Screen?.OnPlayerOfflineStatus(color);
    }
}
