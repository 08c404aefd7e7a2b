namespace Mochuan.Practice.Game;

/// <summary>Plays for the service: moves, and answers what the other player asks.</summary>
public sealed class HousePlayer(IGoPlayer player)
{
    /// <summary>A stone that lands together with the other player's is easily missed.</summary>
    const double LeastSeconds = 0.4;

    Thought? thought;
    Question? countQuestion;
    Task<int> whyNotCount = Task.FromResult(0);

    public void Step(GameRoom room, Seat seat)
    {
        var match = room.Match;
        if (room.Question is { } question)
        {
            if (question.Awaits(seat))
                Answer(question, room, seat);
        }
        else if (match.ToMove == seat.Side && !room.IsJudging)
        {
            if (thought?.Stamp != match.Stamp)
            {
                Rest();
                var stop = new CancellationTokenSource();
                thought = new Thought(match.Stamp, World.Current.Time + LeastSeconds, Choose(room, seat, stop.Token), stop);
            }
            if (thought.Choice.IsCompleted && World.Current.Time >= thought.Due)
                Make(thought.Choice.Result, room, seat);
        }
    }

    /// <summary>A pass in a game that is played out is answered with a pass, which ends it.</summary>
    async Task<Choice> Choose(GameRoom room, Seat seat, CancellationToken stop)
    {
        var match = room.Match;
        var mayEnd = match is { EndsWithPass: true, IsCaptureGame: false } && !room.HasKnivesLeft;
        return mayEnd && await room.IsPlayedOut(seat) ? Choice.Pass : await player.Choose(match, stop);
    }

    /// <summary>It counts when the game is over, never draws, and gives no take-back where grades are at stake.</summary>
    void Answer(Question question, GameRoom room, Seat seat)
    {
        if (question.Kind == QuestionKind.Count)
        {
            if (countQuestion != question)
                (countQuestion, whyNotCount) = (question, room.WhyNotOver(seat));
            if (!whyNotCount.IsCompleted)
                return;
        }
        room.Answer(seat, question.Kind, question.Kind switch
        {
            QuestionKind.Count => whyNotCount is { IsCompletedSuccessfully: true, Result: 0 },
            QuestionKind.TakeBack => !room.Match.IsRanked,
            _ => question.Kind != QuestionKind.Draw,
        });
    }

    /// <summary>Stops thinking, which frees the engine.</summary>
    public void Rest()
    {
        thought?.Stop.Cancel();
        thought = null;
    }

    void Make(Choice choice, GameRoom room, Seat seat)
    {
        if (choice.Resigns && !(choice.IsStone && room.HasKnivesLeft))
            room.Resign(seat);
        else if (!choice.IsStone || !room.Play(seat, choice.X, choice.Y))
            room.Pass(seat);
    }

    /// <param name="Stamp">Of the position that is thought about: a take-back makes the thought useless.</param>
    sealed record Thought(int Stamp, double Due, Task<Choice> Choice, CancellationTokenSource Stop);
}
