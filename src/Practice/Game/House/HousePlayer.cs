namespace Mochuan.Practice.Game;

/// <summary>Plays for the service: moves, and answers what the other player asks.</summary>
public sealed class HousePlayer(IGoPlayer player)
{
    /// <summary>A stone that lands together with the other player's is easily missed.</summary>
    const double LeastSeconds = 0.4;

    Thought? thought;

    public void Step(GameRoom room, Seat seat)
    {
        var match = room.Match;
        if (room.Question is { } question)
        {
            // It grants everything but a draw.
            if ((question.Asker != seat || question.Kind == QuestionKind.CountedResult) && !question.Agreed.Contains(seat))
                room.Answer(seat, question.Kind, question.Kind != QuestionKind.Draw);
        }
        else if (match.ToMove == seat.Side && !room.IsJudging)
        {
            if (thought?.Stamp != match.Stamp)
            {
                Rest();
                var stop = new CancellationTokenSource();
                thought = new Thought(match.Stamp, World.Current.Time + LeastSeconds, player.Choose(match, stop.Token), stop);
            }
            if (thought.Choice.IsCompleted && World.Current.Time >= thought.Due)
                Make(thought.Choice.Result, room, seat);
        }
    }

    /// <summary>Stops thinking, which frees the engine.</summary>
    public void Rest()
    {
        thought?.Stop.Cancel();
        thought = null;
    }

    void Make(Choice choice, GameRoom room, Seat seat)
    {
        room.TellOfStandIn(player.HasStoodIn);
        if (choice.Resigns)
            room.Resign(seat);
        else if (!choice.IsStone || !room.Play(seat, choice.X, choice.Y))
            room.Pass(seat);
    }

    /// <param name="Stamp">Of the position that is thought about: a take-back makes the thought useless.</param>
    sealed record Thought(int Stamp, double Due, Task<Choice> Choice, CancellationTokenSource Stop);
}
