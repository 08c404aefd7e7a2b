using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>The service's own players. Their names say what they are.</summary>
public sealed class HousePlayers
{
    /// <summary>The client knows the service's own players by these ids.</summary>
    const long FirstUid = 510_000_900;

    /// <summary>Names, grades, how hard the engine thinks and how many moves are slips. None claims more than it can show.</summary>
    static readonly (string Band, string Name, string GlobalName, int Grade, int Level, double Slips)[] players =
    [
        ("启蒙", "陪练·青石", "SlateBot", 1, 0, 0.5),
        ("入门", "陪练·小舟", "SkiffBot", 4, 1, 0.2),
        ("初级", "陪练·白露", "DewBot", 7, 3, 0.05),
        ("中级", "陪练·松风", "PineBot", 9, 5, 0),
        ("高级", "陪练·寒山", "PeakBot", 11, 8, 0),
    ];

    readonly AccountStore accounts;

    public HousePlayers(AccountStore accounts, EnginePool engines)
    {
        this.accounts = accounts;
        Mind = (level, slips) => new BestPlayer(engines, level, slips);
        foreach (var (index, (_, name, globalName, grade, _, _)) in players.Index())
            if (accounts.ByUid(FirstUid + index) is null)
                accounts.Add(new Account
                {
                    Uid = FirstUid + index,
                    Login = "house " + index,
                    Nickname = name,
                    GlobalName = globalName,
                    Grade = grade,
                    IsHouse = true,
                    Since = DateTime.UtcNow,
                });
        if (accounts.Games.Count == 0)
            foreach (var game in HouseGames.Read(accounts))
            {
                accounts.Add(game);
                accounts.ByUid(game.WinnerUid)!.Won++;
                accounts.ByUid(game.WinnerUid == game.Black ? game.White : game.Black)!.Lost++;
            }
    }

    /// <summary>Who thinks for a house player, by the engine's level and the share of slips. Tests put one here whose moves they know.</summary>
    public Func<int, double, IGoPlayer> Mind { get; set; }

    public static IEnumerable<(string Name, int Grade)> Bands => players.Select(player => (player.Band, player.Grade));

    /// <summary>The house player nearest to a grade takes a seat.</summary>
    public Seat Sit(int grade)
    {
        var (index, (_, _, _, _, level, slips)) = players.Index().MinBy(player => Math.Abs(player.Item.Grade - grade));
        return new Seat(accounts.ByUid(FirstUid + index)!) { House = new HousePlayer(Mind(level, slips)) };
    }
}
