using Mochuan.Practice.Coach;
using proto.error;
using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>What the AI coach adds to a game: an AI that waits for its pupil, take-backs without asking, and the claim of a win.</summary>
public sealed partial class GameRoom
{
    const int ClaimRefused = 1;

    double aiWaitsUntil;

    /// <summary>The id under which the present game is stored.</summary>
    public long Id => Key.create_time!.Value;

    public bool IsAgainstAi => Match.Rule.playing_type == (int)PlayingType.E_PlayingType_AI;

    /// <summary>The AI makes no move for so long; 0 lets it go on.</summary>
    public void HoldAi(double seconds) => aiWaitsUntil = practice.World.Time + seconds;

    /// <summary>The notice of the take-back goes out before the reply, which carries the same stamp.</summary>
    UndoOneOrTwoResponse TakeFaultBack(Seat seat)
    {
        if (CheckQuestion() != ErrorCode.NEC_SUCCESS || !IsAgainstAi || !practice.Coach.Follows(seat.Uid, Id) || Match.StepsToTakeBack(seat.Side) == 0)
            return new() { result = (int)ErrorCode.NEC_CANNOT_UNDO_SET_PIECE };
        TakeBack(seat);
        HoldAi(0);
        TellNews();
        return new() { result = 0, check_syn = Stamp() };
    }

    AdmitWinResponse ClaimWin(Seat seat)
    {
        if (CheckQuestion() is var error and not ErrorCode.NEC_SUCCESS)
            return new() { result = (int)error };
        if (practice.Coach.Claims.Refusal(this, seat) is { } refusal)
            return new() { result = 0, reason = ClaimRefused, reason_desc = refusal };
        if (Match.Moves.Count < seat.NextClaim)
            return new() { result = 0, reason = ClaimRefused, reason_desc = practice.Translate(seat.Uid, "{0}手后可再次认赢", seat.NextClaim - Match.Moves.Count) };
        seat.NextClaim = Match.Moves.Count + WinClaims.MovesAhead;
        Ask(QuestionKind.Claim, seat);
        return new() { result = 0, reason = 0, timeout = Question.Seconds };
    }
}
