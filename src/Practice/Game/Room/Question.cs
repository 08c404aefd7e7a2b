namespace Mochuan.Practice.Game;

/// <summary>Something that needs the other player's consent. The clocks stand until it is answered or its time is up.</summary>
public sealed class Question(QuestionKind kind, Seat asker)
{
    /// <summary>What the players' clients count down.</summary>
    public const int Seconds = 15;

    /// <summary>An answer given in the last moment is still on its way.</summary>
    const double Grace = 1.5;

    public QuestionKind Kind { get; } = kind;

    public Seat Asker { get; } = asker;

    public double SecondsLeft { get; set; } = Seconds + Grace;

    /// <summary>Sends the question to a player, with the seconds to answer in.</summary>
    public Action<Seat, int>? Send { get; init; }

    /// <summary>Who has agreed to the counted result so far: it needs both.</summary>
    public HashSet<Seat> Agreed { get; } = [];

    /// <summary>A client that has rebuilt its game knows nothing of the question: it is asked again if its answer is awaited.</summary>
    public void Repeat(Seat seat)
    {
        var isAwaited = (seat != Asker || Kind == QuestionKind.CountedResult) && !Agreed.Contains(seat);
        if (isAwaited && (int)(SecondsLeft - Grace) is > 0 and var seconds)
            Send?.Invoke(seat, seconds);
    }
}
