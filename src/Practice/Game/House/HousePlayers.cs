namespace Mochuan.Practice.Game;

/// <summary>The service's own players. Their names say what they are.</summary>
public sealed class HousePlayers
{
    /// <summary>The client knows the service's own players by these ids.</summary>
    const long FirstUid = 510_000_900;

    /// <summary>The grades are what the skills reach on 19 lines against GNU Go, taken as 7 kyu, with a handicap stone for each grade between them.</summary>
    static readonly (string Band, string Name, string GlobalName, int Grade, Skill Skill)[] players =
    [
        ("启蒙", "陪练·青石", "SlateBot", 0, new(1, Whims: 2, Oversights: 0.9, Reflexes: 0.1, Slips: 0.5)),
        ("入门", "陪练·小舟", "SkiffBot", 4, new(1, Whims: 2, Oversights: 0.5, Slips: 0.2)),
        ("初级", "陪练·白露", "DewBot", 9, new(1, Whims: 1.6, Oversights: 0.05, Slips: 0.05, LostBehind: 180)),
        ("中级", "陪练·松风", "PineBot", 12, new(1, Whims: 1.1, LostBehind: 180)),
        ("高级", "陪练·寒山", "PeakBot", 14, new(1, Whims: 0.7, LostBehind: 150)),
        ("段位", "陪练·流云", "CloudBot", 18, new(1, Whims: 0.1, LostBehind: 100)),
        ("高段", "陪练·北斗", "DipperBot", 21, new(1000, Seconds: 2, LostBehind: 50)),
    ];

    readonly AccountStore accounts;

    public HousePlayers(PracticeContext practice)
    {
        accounts = practice.Accounts;
        CreatePlayer = skill => new BestPlayer(practice.Engines, new Random(practice.Chance.Next()), skill);
        practice.Database.Transact(() =>
        {
            foreach (var (index, (_, name, globalName, grade, _)) in players.Index())
                if (accounts.ByUid(FirstUid + index) is { } known)
                {
                    known.Grade = grade;
                    accounts.Save(known);
                }
                else
                    accounts.Add(new Account(FirstUid + index, "house " + index)
                    {
                        Nickname = name,
                        GlobalName = globalName,
                        Grade = grade,
                        IsHouse = true,
                        Since = practice.Now,
                    });
            if (practice.PlayedGames.Latest(1).Count == 0)
                foreach (var game in HouseGames.Read(practice))
                    HouseGames.Enter(game, practice);
        });
    }

    /// <summary>Makes what chooses a house player's moves, from his skill. Tests replace it.</summary>
    public Func<Skill, IGoPlayer> CreatePlayer { get; set; }

    /// <summary>Says whether there is still something to play.</summary>
    public IGoPlayer Referee => CreatePlayer(players[^1].Skill with { Visits = 200, Seconds = 5 });

    public static IEnumerable<long> Uids => players.Select((_, index) => FirstUid + index);

    public static long Strongest => FirstUid + players.Length - 1;

    public static IEnumerable<(string Name, Skill Skill)> Skills => players.Select(player => (player.Name, player.Skill));

    /// <summary>That of somebody whom both would beat as often as lose to, if he did not read ahead.</summary>
    public static Skill SkillBetween(long one, long other)
    {
        var (first, second) = (players[one - FirstUid].Skill, players[other - FirstUid].Skill);
        return new(1, Mean(skill => skill.Whims), Mean(skill => skill.Oversights), Mean(skill => skill.Reflexes), LostBehind: Mean(skill => skill.LostBehind));

        double Mean(Func<Skill, double> part) => (part(first) + part(second)) / 2;
    }

    /// <summary>Two neighbours in strength. Any number names a pair.</summary>
    public static (long Black, long White) Pair(long number)
    {
        var lower = FirstUid + number % (players.Length - 1);
        return number / (players.Length - 1) % 2 == 0 ? (lower, lower + 1) : (lower + 1, lower);
    }

    public static IEnumerable<(string Name, int Grade)> Bands => players.Select(player => (player.Band, player.Grade));

    /// <summary>The house player nearest to a grade takes a seat.</summary>
    public Seat Sit(int grade) => Sit(accounts[FirstUid + players.Index().MinBy(player => Math.Abs(player.Item.Grade - grade)).Index]);

    public Seat Sit(Account housePlayer)
    {
        var skill = players[housePlayer.Uid - FirstUid].Skill;
        return new Seat(housePlayer) { House = new HousePlayer(CreatePlayer(skill)) };
    }
}
