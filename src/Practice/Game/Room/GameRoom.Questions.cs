using proto.error;
using proto.game;
using static proto.game.GoGameMessageID;

namespace Mochuan.Practice.Game;

/// <summary>What one player asks and the other grants: take-back, draw, counting.</summary>
public sealed partial class GameRoom
{
    internal Question? Question => question;

    ErrorCode AskToTakeBack(Seat seat)
    {
        if (CheckQuestion() is var refusal and not ErrorCode.NEC_SUCCESS)
            return refusal;
        if (Match.Rule.allow_retract != true || Match.IsFlyCutter || Match.StepsToTakeBack(seat.Side) == 0)
            return ErrorCode.NEC_CANNOT_UNDO_SET_PIECE;
        if (seat.TakeBacksLeft == 0)
            return ErrorCode.NEC_TAKEBACK_TIME_IS_OVERLIMIT;
        seat.TakeBacksLeft--;
        Ask(QuestionKind.TakeBack, seat);
        return ErrorCode.NEC_SUCCESS;
    }

    ErrorCode OfferDraw(Seat seat)
    {
        if (CheckQuestion() is var refusal and not ErrorCode.NEC_SUCCESS)
            return refusal;
        if (Match.Rule.allow_draw != true || seat.DrawOffersLeft == 0)
            return (ErrorCode)PlayErrors.NoDrawInThisGame;
        seat.DrawOffersLeft--;
        Ask(QuestionKind.Draw, seat);
        return ErrorCode.NEC_SUCCESS;
    }

    ErrorCode AskToCount(Seat seat)
    {
        if (CheckCounting() is var refusal and not ErrorCode.NEC_SUCCESS)
            return refusal;
        if (seat.CountsLeft == 0)
            return (ErrorCode)PlayErrors.NoCountsLeft;
        seat.CountsLeft--;
        Ask(QuestionKind.Count, seat);
        return ErrorCode.NEC_SUCCESS;
    }

    void Ask(QuestionKind kind, Seat asker) => Ask(kind, asker, NoticesOf(kind, asker), kind == QuestionKind.Draw ? seats : [Other(asker)]);

    void Ask(QuestionKind kind, Seat asker, QuestionNotices notices, Seat[] told)
    {
        question = new Question(kind, asker) { Notices = notices };
        foreach (var seat in told)
            notices.Ask(seat, Question.Seconds);
    }

    QuestionNotices NoticesOf(QuestionKind kind, Seat asker) => kind switch
    {
        QuestionKind.TakeBack => new(
            (asked, seconds) => Tell(asked, GC_UNDO_SET_PIECE_REQ_NOTIFY, new UndoSetPieceConfirmNotify { uid = asker.Uid, timeout = seconds, room_key = Key }),
            seconds => Tell(asker, GC_UNDO_SET_PIECE_REQ_REQUEST, new UndoSetPieceResponse { result = 0, timeout = seconds }),
            accepts => Tell(asker, GC_UNDO_SET_PIECE_ANSWER_NOTIFY, new UndoSetPieceAnswerRequest { accept = accepts, room_key = Key })),
        QuestionKind.Draw => new(
            (asked, seconds) => Tell(asked, GC_DRAW_CONFIRM_NOTIFY, new DrawConfirmNotify { requester_uid = asker.Uid, timeout = seconds, room_key = Key }),
            _ => Tell(asker, GC_DRAW_REQUEST, new DrawResponse { result = 0 }),
            accepts => Tell(asker, GC_DRAW_ANSWER_NOTIFY, new DrawAnswerRequest { accept = accepts, room_key = Key })),
        QuestionKind.Count => new(
            (asked, seconds) => Tell(asked, GC_CALCULATE_CONFIRM_NOTIFY,
                new CalculateConfirmNotify { result = 0, type = CalculateProcessType.CPT_START, timeout = seconds, room_key = Key }),
            seconds => Tell(asker, GC_CALCULATE_REQUEST, new CalculateResponse { result = 0, timeout = seconds }),
            accepts => TellCounting(asker, accepts, CalculateProcessType.CPT_START)),
        QuestionKind.Claim => new(
            (asked, seconds) => Tell(asked, GC_ADMIT_WIN_CONFIRM_NOTIFY,
                new AdmitWinConfirmNotify { room_key = Key, requester_uid = asker.Uid, timeout = seconds, hand = Match.Moves.Count }),
            seconds => Tell(asker, GC_ADMIT_WIN_REQUEST, new AdmitWinResponse { result = 0, reason = 0, timeout = seconds }),
            accepts => Tell(asker, GC_ADMIT_WIN_ANSWER_NOTIFY, new AdmitWinAnswerRequest { accept = accepts, room_key = Key })),
        _ => throw new ArgumentOutOfRangeException(nameof(kind)),
    };

    /// <summary>A client that has rebuilt its game knows nothing of the question. The one who asked gets the reply to that again, and waits as before.</summary>
    void AskAgain(Seat seat)
    {
        if (question is not { SecondsToAnswer: > 0 and var seconds, Notices: { } notices } open)
            return;
        // A counted result is shown only with its question: whoever has agreed to it may do so again.
        if (open.Awaits(seat) || open.Kind == QuestionKind.CountedResult)
            notices.Ask(seat, seconds);
        else
            notices.Wait?.Invoke(seconds);
    }

    ErrorCode CheckQuestion()
    {
        if (!IsRunning)
            return ErrorCode.NEC_PLAYER_NOT_IN_GAME;
        return IsChoosing || IsJudging || question is not null ? ErrorCode.NEC_AI_JUDGING_RESULT : ErrorCode.NEC_SUCCESS;
    }

    /// <summary>Takes an answer to the open question; one that comes too late, or from the asker, is refused.</summary>
    internal ErrorCode Answer(Seat from, QuestionKind kind, bool accepts)
    {
        if (question is not { } asked || asked.Kind != kind || (from == asked.Asker && kind != QuestionKind.CountedResult))
            return ErrorCode.NEC_PLAYER_NOT_IN_GAME;
        asked.Notices?.Answer?.Invoke(accepts);
        if (!accepts)
            Drop(asked, hasRunOut: false);
        else
            Grant(asked, from);
        return ErrorCode.NEC_SUCCESS;
    }

    void Grant(Question asked, Seat from)
    {
        asked.Agreed.Add(from);
        if (asked.Kind == QuestionKind.CountedResult && asked.Agreed.Count < seats.Length)
            return;
        question = null;
        switch (asked.Kind)
        {
            case QuestionKind.TakeBack:
                TakeBack(asked.Asker);
                break;
            case QuestionKind.Draw:
                End(new Outcome(StoneColor.SC_NONE, 0, ENGameEndReason.EER_DRAW_AGREE));
                break;
            case QuestionKind.Claim:
                practice.Coach.Claims.Use(asked.Asker.Uid);
                End(Outcome.Special(asked.Asker.Side, SpecialResult.SR_MID_GAME, ENGameEndReason.EER_OPP_RESIGN) with { SparesLoser = Match.IsRanked });
                break;
            case QuestionKind.Count:
                ShowCount().Forget();
                break;
            case QuestionKind.CountedResult:
                End(counted!);
                break;
        }
    }

    /// <summary>Refused, withdrawn or run out: the game goes on and the clocks with it.</summary>
    void Drop(Question asked, bool hasRunOut)
    {
        question = null;
        if (asked.Kind == QuestionKind.CountedResult)
            foreach (var seat in seats)
                TellCounting(seat, accepts: false, CalculateProcessType.CPT_RESULT);
        TellBoth(GC_RESUME_COUNTDOWN_NOTIFY, new ResumeCountdownNotify
        {
            reason = (asked.Kind, hasRunOut) switch
            {
                (QuestionKind.TakeBack, true) => ResumeCountdownReason.UNDO_SET_PIECE_NEGOTIATION_TIMEOUT,
                (QuestionKind.TakeBack, false) => ResumeCountdownReason.UNDO_SET_PIECE_NEGOTIATION_REFUSE,
                (QuestionKind.Draw or QuestionKind.Claim, true) => ResumeCountdownReason.DRAW_NEGOTIATION_TIMEOUT,
                (QuestionKind.Draw or QuestionKind.Claim, false) => ResumeCountdownReason.DRAW_NEGOTIATION_REFUSE,
                (QuestionKind.Count, true) => ResumeCountdownReason.CALCULATE_NEGOTIATION_TIMEOUT,
                (QuestionKind.Count, false) => ResumeCountdownReason.CALCULATE_NEGOTIATION_REFUSE,
                (_, true) => ResumeCountdownReason.CALCULATE_RESULT_NEGOTIATION_TIMEOUT,
                (_, false) => ResumeCountdownReason.CALCULATE_RESULT_NEGOTIATION_REFUSE,
            },
            countdown = TimeOf(SeatOf(Match.ToMove)),
            room_key = Key,
        });
    }

    void TellCounting(Seat seat, bool accepts, CalculateProcessType stage) =>
        Tell(seat, GC_CALCULATE_ANSWER_NOTIFY, new CalculateAnswerNotify { accept = accepts, type = stage, room_key = Key });
}
