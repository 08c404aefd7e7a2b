using static Mochuan.Rules.Model.PutStoneResult;

namespace Mochuan.Client.Features.Lad;

/// <summary>Solving: judges the user's moves by the problem's answers and plays the replies.</summary>
public sealed class LadController(BoardView view)
{
    /// <summary>The kind of exercise that asks for one move only; the rest of its line plays itself.</summary>
    public const int OneMoveExercise = 5;

    const double SecondsToReply = 0.5, SecondsToShowReply = 0.3;

    /// <summary>What the room said of the last move: 1 marked right, 2 failed or ended, otherwise nothing special.</summary>
    int _isCorrect;
    DelayedCall? nextStep;

    /// <summary>Success for a move that the problem follows, be it the last or not; Invalid for a wrong one.</summary>
    public event Action<PutStoneResult>? Judged;

    public int NewType { get; set; }

    /// <summary>Whether the last move solved the problem.</summary>
    public bool IsCorrect => _isCorrect == 1;

    LadRoom Room => view.Model.Room;

    public void LadStone(int x, int y)
    {
        var color = view.Model.Board.currStone;
        var result = Room.PutStone(x, y, out _isCorrect);
        if (result == PUTSTONE_OCCUPIED)
        {
            view.SetForbidFlag(x, y);
            Judged?.Invoke(result);
            return;
        }
        view.HoldTaps();
        if (result == PUTSTONE_INVALID)
            Room.EditPutStone(x, y, color);
        view.ShowMove();

        var isAnswered = Room.GetNextSetPiece() is [var reply, ..] && reply.setPiece.side != color;
        if (!IsCorrect && (!isAnswered || NewType == OneMoveExercise))
            result = PUTSTONE_INVALID;
        if (result == PUTSTONE_SUCCESS && NewType == OneMoveExercise)
            After(SecondsToReply, PlayOn);
        else if (result == PUTSTONE_SUCCESS && isAnswered)
            After(SecondsToReply, Reply);
        Judged?.Invoke(result);
    }

    public void StopAutoPutStone() => nextStep?.Stop();

    void Reply()
    {
        Room.GetNextMove(out _isCorrect);
        if (_isCorrect == 2)
        {
            view.ShowMove();
            Judged?.Invoke(PUTSTONE_INVALID);
            return;
        }
        After(SecondsToShowReply, () =>
        {
            view.ShowMove();
            if (IsCorrect)
                Judged?.Invoke(PUTSTONE_SUCCESS);
            else
                view.SetPutType(StoneType.Lad);
        });
    }

    void PlayOn()
    {
        if (Room.IsLastRound)
            return;
        Room.GetNextMove(out _);
        view.ShowMove();
        After(SecondsToReply, PlayOn);
    }

    void After(double seconds, Action step) => nextStep = World.Current.Root.Delay(seconds, step);
}
