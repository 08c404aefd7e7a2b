using System.Globalization;
using Mochuan.Engine;
using Mochuan.Matches;
using Mochuan.Practice.Game;

const string Usage = """
    gnugo GAMES [LINES] [SECONDS] [VISITS]             plays GNU Go at level 10, so many games on 9, 13 and 19 lines or on one of them
    positions DATA                                     compares the net with a strong judge, on games that it was not trained on
    problems [VISITS]                                  counts the problems whose first move the engine and GNU Go find
    skills LINES GAMES SKILL SKILL [HANDICAP]          plays two skills of the engine, as VISITS:WHIMS:OVERSIGHTS:REFLEXES; a house player's name, a net's weights file or gnugo may stand for one
    marked FOLDER [VISITS]                             shows what the engine plays in positions that it once misjudged
    review RECORDS                                     times the review of a long game
    lost FOLDER [VISITS]                               counts the points that first moves lose in a folder of records, as a long search sees it
    blamed FOLDER [TIMES]                              compares the mistakes that reviews of a folder of records name with those of reviews with 10 times the looks
    grades GAMES                                       plays each house player against GNU Go, with a handicap stone for each grade between them
    own LINES FILE MINUTES [VISITS]                    plays the engine against itself and writes judged games, which tools/Engine learns from
    votes GAMES                                        writes so many games for the vote room
    """;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
switch (args)
{
    case ["gnugo", var games, ..]:
        int[] sizes = args.Length > 2 && args[2] != "all" ? [int.Parse(args[2])] : [9, 13, 19];
        await Write(sizes.Select(lines => GnuGoMatch.Play(lines, int.Parse(games), args.Length > 3 ? double.Parse(args[3]) : 0.5, Number(4, int.MaxValue))));
        break;
    case ["positions", var data]:
        foreach (var size in JudgedGames.ReadAll(data))
            Console.WriteLine(HeldOutPositions.Compare(size));
        break;
    case ["problems", ..]:
        Console.WriteLine(await FirstMoves.Count(Number(1, 200)));
        break;
    case ["skills", var lines, var games, var first, var second, ..]:
        Console.WriteLine(await SkillMatch.Play(int.Parse(lines), int.Parse(games), first, second, Number(5, 0)));
        break;
    case ["marked", var folder, ..]:
        foreach (var path in Directory.GetFiles(folder, "*.sgf").Where(MarkedMoves.AreIn).Order())
            Console.WriteLine(MarkedMoves.Compare(path, Number(2, 200)));
        break;
    case ["review", var records]:
        Console.WriteLine(Reviews.Time(records));
        break;
    case ["lost", var folder, ..]:
        Console.WriteLine(Reviews.PointsLost(folder, Number(2, 400)));
        break;
    case ["blamed", var folder, ..]:
        Console.WriteLine(Reviews.Blamed(folder, Number(2, 10)));
        break;
    case ["grades", var games]:
        await Write(HousePlayers.Skills.Zip(HousePlayers.Bands, (player, band) => SkillMatch.TryGrade(player.Name, band.Grade, int.Parse(games))));
        break;
    case ["own", var lines, var file, var minutes, ..]:
        Console.WriteLine(OwnGames.Play(int.Parse(lines), file, double.Parse(minutes), Number(4, 100)));
        break;
    case ["votes", var games]:
        await VoteGames.Write(int.Parse(games));
        break;
    default:
        Console.WriteLine(Usage);
        break;
}

// An argument that may be left out.
int Number(int place, int usual) => args.Length > place ? int.Parse(args[place]) : usual;

// All begin at once, and are told of in their order.
static async Task Write(IEnumerable<Task<string>> matches)
{
    foreach (var match in matches.ToList())
        Console.WriteLine(await match);
}
