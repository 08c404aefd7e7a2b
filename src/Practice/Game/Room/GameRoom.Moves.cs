using proto.error;
using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>Moves, passes and take-backs.</summary>
public sealed partial class GameRoom
{
    ErrorCode Play(Seat seat, SetPieceRequest move)
    {
        if (seat.HasPlayed(move))
            return ErrorCode.NEC_SUCCESS;
        if (CheckTurn(seat, move.check_syn) is var refusal and not ErrorCode.NEC_SUCCESS)
            return refusal;
        if (!Play(seat, move.x ?? -1, move.y ?? -1))
            return ErrorCode.NEC_CHECK_SYC_ERROR;
        seat.LastMove = move;
        return ErrorCode.NEC_SUCCESS;
    }

    internal bool Play(Seat seat, int x, int y)
    {
        if (!Match.Play(seat.Side, x, y))
            return false;
        TellBoth(GoGameMessageID.GC_SET_PIECE_NOTIFY, new SetPieceNotify
        {
            x = x,
            y = y,
            color = (proto.game.StoneColor)seat.Side,
            countdown = TimeOf(seat),
            check_syn = Stamp(),
            uid = seat.Uid,
            round_num = Match.Moves.Count,
            next_step_interval_ms = MillisecondsForTheThrow(seat),
            room_key = Key,
        });
        if (Match.Outcome is { } outcome)
            TellEnd(outcome);
        else
            FollowKnives(seat, isPass: false);
        return true;
    }

    ErrorCode Pass(Seat seat, CheckSyn? stamp)
    {
        var pass = new SetPieceRequest { check_syn = stamp };
        if (seat.HasPlayed(pass))
            return ErrorCode.NEC_SUCCESS;
        if (CheckTurn(seat, stamp) is var refusal and not ErrorCode.NEC_SUCCESS)
            return refusal;
        Pass(seat);
        seat.LastMove = pass;
        return ErrorCode.NEC_SUCCESS;
    }

    internal void Pass(Seat seat)
    {
        var mayEnd = !HasKnivesLeft;
        TellPass(seat, SkipSetPieceReason.SkipSetPieceNormal);
        FollowKnives(seat, isPass: true);
        if (mayEnd && Match.EndsWithTwoPasses)
            CountAndEnd(ENGameEndReason.EER_SKIP_FORCE_CALCULATE).Forget();
    }

    void TellPass(Seat seat, SkipSetPieceReason reason)
    {
        Match.Pass(seat.Side);
        TellBoth(GoGameMessageID.GC_SKIP_SET_PIECE_NOTIFY, new SkipSetPieceNotify
        {
            countdown = TimeOf(seat),
            check_syn = Stamp(),
            uid = seat.Uid,
            reason = (int)reason,
            room_key = Key,
        });
    }

    /// <summary>A request made on another position than the present one makes the client fetch the whole state.</summary>
    ErrorCode CheckTurn(Seat seat, CheckSyn? stamp)
    {
        if (!IsRunning)
            return ErrorCode.NEC_PLAYER_NOT_IN_GAME;
        if (IsJudging)
            return ErrorCode.NEC_AI_JUDGING_RESULT;
        if (IsChoosing || Match.ToMove != seat.Side || stamp?.syn_seq_id != Match.Stamp)
            return ErrorCode.NEC_CHECK_SYC_ERROR;
        if (question is not null)
            Drop(question, hasRunOut: false);
        return ErrorCode.NEC_SUCCESS;
    }

    internal ErrorCode Resign(Seat seat)
    {
        if (!IsRunning)
            return ErrorCode.NEC_PLAYER_NOT_IN_GAME;
        End(Outcome.Special(ChessUtil.GetOpponentStone(seat.Side), SpecialResult.SR_MID_GAME, ENGameEndReason.EER_OPP_RESIGN));
        return ErrorCode.NEC_SUCCESS;
    }

    void TakeBack(Seat asker)
    {
        var steps = Match.StepsToTakeBack(asker.Side);
        Match.TakeBack(steps);
        foreach (var seat in seats)
            seat.LastMove = null;
        TellBoth(GoGameMessageID.GC_UNDO_SET_PIECE_NOTIFY, new UndoSetPieceNotify
        {
            undoer = asker.Uid,
            step = steps,
            countdown = TimeOf(asker),
            check_syn = Stamp(),
            room_key = Key,
        });
        // Watchers do not hear that a byo-yomi period has begun anew.
        news.Enqueue(() => Announce(GoGameMessageID.GC_GAME_COUNTDOWN_NOTIFY, TimeOf(SeatOf(Match.ToMove))));
    }
}
