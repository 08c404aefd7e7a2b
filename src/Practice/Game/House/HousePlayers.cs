namespace Mochuan.Practice.Game;

/// <summary>The service's own players. Their names say what they are.</summary>
public sealed class HousePlayers
{
    /// <summary>The client knows the service's own players by these ids.</summary>
    const long FirstUid = 510_000_900;

    /// <summary>Names, grades, how hard the engine thinks and how many moves are slips. The grades are no higher than the engine plays.</summary>
    static readonly (string Band, string Name, string GlobalName, int Grade, int Level, double Slips)[] players =
    [
        ("启蒙", "陪练·青石", "SlateBot", 1, 0, 0.5),
        ("入门", "陪练·小舟", "SkiffBot", 4, 1, 0.2),
        ("初级", "陪练·白露", "DewBot", 7, 3, 0.05),
        ("中级", "陪练·松风", "PineBot", 9, 5, 0),
        ("高级", "陪练·寒山", "PeakBot", 11, 8, 0),
    ];

    readonly AccountStore accounts;

    public HousePlayers(PracticeContext practice)
    {
        accounts = practice.Accounts;
        CreatePlayer = (level, slips) => new BestPlayer(practice.Engines, new Random(practice.Chance.Next()), level, slips);
        practice.Database.Transact(() =>
        {
            foreach (var (index, (_, name, globalName, grade, _, _)) in players.Index())
                if (accounts.ByUid(FirstUid + index) is null)
                    accounts.Add(new Account(FirstUid + index, "house " + index)
                    {
                        Nickname = name,
                        GlobalName = globalName,
                        Grade = grade,
                        IsHouse = true,
                        Since = practice.Now,
                    });
            if (practice.PlayedGames.Latest(1).Count == 0)
                HouseGames.Store(practice);
        });
    }

    /// <summary>Makes what chooses a house player's moves, from the engine's level and the share of slips. Tests replace it.</summary>
    public Func<int, double, IGoPlayer> CreatePlayer { get; set; }

    /// <summary>Says whether there is still something to play.</summary>
    public IGoPlayer Referee => CreatePlayer(players[^1].Level, players[^1].Slips);

    public static IEnumerable<long> Uids => players.Select((_, index) => FirstUid + index);

    public static long Strongest => FirstUid + players.Length - 1;

    public static IEnumerable<(string Name, int Grade)> Bands => players.Select(player => (player.Band, player.Grade));

    /// <summary>The house player nearest to a grade takes a seat.</summary>
    public Seat Sit(int grade) => Sit(accounts[FirstUid + players.Index().MinBy(player => Math.Abs(player.Item.Grade - grade)).Index]);

    public Seat Sit(Account housePlayer)
    {
        var (_, _, _, _, level, slips) = players[housePlayer.Uid - FirstUid];
        return new Seat(housePlayer) { House = new HousePlayer(CreatePlayer(level, slips)) };
    }
}
