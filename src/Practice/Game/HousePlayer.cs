namespace Mochuan.Practice.Game;

/// <summary>Plays for the service: moves, and answers what the other player asks, as soon as it sees the room.</summary>
public sealed class HousePlayer(IGoPlayer player)
{
    bool isThinking;

    public async void Look(GameRoom room, Seat seat)
    {
        if (isThinking)
            return;
        if (room.Question is { } question)
        {
            // It has no pride: it grants everything but a draw.
            if ((question.Asker != seat || question.Kind == QuestionKind.CountedResult) && !question.Agreed.Contains(seat))
                room.Answer(seat, question.Kind, question.Kind != QuestionKind.Draw);
            return;
        }
        var match = room.Match;
        if (match.ToMove != seat.Side || room.IsJudging)
            return;

        isThinking = true;
        var stamp = match.Stamp;
        var choice = await player.Choose(match);
        isThinking = false;
        if (!room.IsRunning || room.Match != match || match.Stamp != stamp)
            return;
        if (choice.Resigns)
            room.Resign(seat);
        else if (!choice.IsStone || !room.Play(seat, choice.X, choice.Y))
            room.Pass(seat);
    }

    /// <summary>Between games it keeps no engine running.</summary>
    public void Rest() => player.Dispose();
}
