namespace Mochuan.Practice.Tasks;

/// <summary>The one place that hears what users do. Tasks of all kinds count from here.</summary>
public sealed class Deeds(PracticeContext practice)
{
    /// <summary>A game that was given up sooner earns nothing.</summary>
    public const int LeastMoves = 20;

    /// <summary>Raised after the deed has been counted, inside its transaction.</summary>
    public event Action<long, Deed>? Done;

    public static void AddTo(PracticeContext practice) => practice.Games.Finished += practice.Deeds.CountGame;

    public void Add(long uid, Deed deed, int count = 1)
    {
        if (practice.Accounts.ByUid(uid) is not { IsHouse: false })
            return;
        practice.Counters.Add(uid, Counter(deed), count);
        Done?.Invoke(uid, deed);
    }

    public void Visit(long uid)
    {
        if (Today(uid, Deed.Visit) == 0)
            Add(uid, Deed.Visit);
    }

    public long Today(long uid, Deed deed) => Since(practice.World.Today, uid, deed);

    public long Since(DateOnly day, long uid, Deed deed) => practice.Counters.Since(day, uid, Counter(deed));

    /// <summary>He is no newcomer any more, even if a card has cleared his record.</summary>
    public bool HasPlayed(long uid) => new[] { Deed.Game, Deed.FlyCutterGame }.Any(deed => practice.Counters.Total(uid, Counter(deed)) > 0);

    static string Counter(Deed deed) => $"deeds.{deed}";

    void CountGame(PlayedGame game)
    {
        if (game.MoveCount < LeastMoves)
            return;
        foreach (var uid in new[] { game.Black, game.White })
            Add(uid, game.IsFlyCutter ? Deed.FlyCutterGame : Deed.Game);
    }
}
