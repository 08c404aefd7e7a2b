using proto.error;
using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>What the database knows of the room: enough for the next service to go on with its game.</summary>
public sealed partial class GameRoom
{
    /// <summary>So much thinking may be forgotten when the service dies between two moves.</summary>
    const double SecondsBetweenKeeps = 5;

    bool isKept = true;
    double secondsNotKept;

    /// <summary>The database may have lost what was stored last.</summary>
    public void KeepAgain() => isKept = false;

    /// <summary>The running game is to be stored, before its players are told what has changed.</summary>
    public event Action<RunningGame>? Changed;

    /// <summary>A game that is over is removed together with the storing of its result.</summary>
    void Keep()
    {
        if (IsRunning)
            Changed?.Invoke(new RunningGame
            {
                Id = Id,
                RoomId = Key.room_id!.Value,
                Opened = opened,
                Number = GameNumber,
                Rule = Match.Rule,
                Field = Field,
                InviteType = InviteType,
                Champion = Champion,
                Sgf = Match.Sgf("", ""),
                Stamp = Match.Stamp,
                Knives = knives?.Plan ?? [],
                IsChoosing = IsChoosing,
                Question = question is { Kind: not QuestionKind.CountedResult } ? (question.Kind, question.Asker.Uid) : null,
                Counting = question is { Kind: QuestionKind.CountedResult } ? ENGameEndReason.EER_CALCULATE_END : IsJudging ? judgedFor : null,
                Seats = Array.ConvertAll(seats, seat => new RunningSeat(
                    seat.Uid, Match.Clock(seat.Side).Left, seat.TakeBacksLeft, seat.DrawOffersLeft, multiples.GetValueOrDefault(seat),
                    seat.CountsLeft, seat.JudgesLeft, seat.GamesWon)
                {
                    Estimates = seat.Estimates,
                    EstimatedLast = seat.EstimatedLast,
                    LastLine = seat.LastLine,
                }),
            });
        (isKept, secondsNotKept) = (true, 0);
    }

    /// <summary>Plays a stored game up to where it was, in a room that has just been made for it. Its watchers get every move again.</summary>
    internal void Resume(RunningGame game)
    {
        Rename(game.Id);
        (GameNumber, IsStarted) = (game.Number, true);
        // A game that was still to begin has new ones.
        if (Match.IsFlyCutter && game.Knives.Count > 0)
            knives = new Knives(Match.Rule, game.Knives, this);
        foreach (var (seat, kept) in seats.Zip(game.Seats))
        {
            (seat.IsReady, seat.IsGreeted, seat.GamesWon) = (true, true, kept.GamesWon);
            (seat.Estimates, seat.EstimatedLast, seat.LastLine) = (kept.Estimates, kept.EstimatedLast, kept.LastLine);
            if (kept.Multiple > 0)
                multiples[seat] = kept.Multiple;
        }
        TellStart();
        if (IsChoosing && !game.IsChoosing)
            EndChoice();
        Replay(new SgfProperties(game.Sgf).Moves, game.Stamp);
        if (IsPaused)
            EndPause();

        if (game.Question is var (kind, asker))
            Ask(kind, SeatOf(asker)!);
        foreach (var (seat, kept) in seats.Zip(game.Seats))
        {
            (Match.Clock(seat.Side).Left, seat.TakeBacksLeft, seat.DrawOffersLeft) = (kept.Clock, kept.TakeBacks, kept.DrawOffers);
            (seat.CountsLeft, seat.JudgesLeft) = (kept.Counts, kept.Judges);
        }
        if (game.Counting == ENGameEndReason.EER_CALCULATE_END)
            ShowCount().Forget();
        else if (game.Counting == ENGameEndReason.EER_FORCE_CALCULATE)
            ForceCount(SeatOf(Match.ToMove)).Forget();
        TellNews();
    }

    /// <summary>Stands for the room of a finished game, in one that has just been made with its moves.</summary>
    internal void ShowAgain(PlayedGame game)
    {
        IsStarted = true;
        // A record names no clocks for another game.
        foreach (var seat in seats)
            seat.IsAway = true;
        Match.End(new Outcome((StoneColor)game.Winner, game.Points, (ENGameEndReason)game.Reason));
    }

    /// <param name="stamp">That of the last position. Moves that were taken back have counted, too.</param>
    void Replay(List<Move> moves, int stamp)
    {
        Match.Stamp = stamp - moves.Count;
        // A knife makes the other side's passes by itself.
        while (Match.Moves.Count < moves.Count)
        {
            var move = moves[Match.Moves.Count];
            var mover = SeatOf(move.Side);
            var result = move.IsPass ? Pass(mover, Stamp()) : Play(mover, new SetPieceRequest { x = move.X, y = move.Y, check_syn = Stamp() });
            if (result != ErrorCode.NEC_SUCCESS)
                throw new InvalidDataException($"Move {Match.Moves.Count + 1} of the stored game {Id} is refused: {result}");
        }
    }
}
