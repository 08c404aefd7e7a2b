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

    public QuestionNotices? Notices { get; init; }

    /// <summary>Who has agreed to the counted result so far: it needs both.</summary>
    public HashSet<Seat> Agreed { get; } = [];

    /// <summary>What is left for an answer that has to reach the service.</summary>
    public int SecondsToAnswer => (int)(SecondsLeft - Grace);

    public bool Awaits(Seat seat) => (seat != Asker || Kind == QuestionKind.CountedResult) && !Agreed.Contains(seat);
}
