using Mochuan.Practice;
using Mochuan.Practice.Engine;
using Mochuan.Practice.Game;

namespace Mochuan.Tests.Practice;

/// <summary>Games on nine lines, which the engine goes through in a moment.</summary>
static class SampleGames
{
    /// <summary>
    /// Nine black stones lie between white's groups and hang by one point. White's second move is an atari; black ignores it with the
    /// fifth move of the game, and loses them.
    /// </summary>
    public const string Blunder = "(;SZ[9]KM[3.75];AB[da]AB[db]AB[dc]AB[dd]AB[ce]AB[df]AB[dg]AB[dh]AB[di]"
        + "AB[ee]AB[fe]AB[ge]AB[he]AB[ie]AB[ff]AB[gf]AB[hf]AB[if]"
        + "AW[ea]AW[eb]AW[ec]AW[ed]AW[fd]AW[gd]AW[hd]AW[id]AW[ef]AW[eg]AW[fg]AW[gg]AW[hg]AW[eh]AW[ei]"
        + ";B[bb];W[gb];B[bh];W[ig];B[be];W[de];B[cd];W[ge];B[cf];W[gh])";

    public const int BlunderMove = 5;

    /// <summary>Enough to see the blunder, on a busy machine, too.</summary>
    public const int Visits = 20;

    /// <summary>Stores a finished game of the user as black, and gives its id.</summary>
    public static long Store(PracticeContext practice, long uid, string sgf = Blunder)
    {
        var id = practice.PlayedGames.NewId();
        practice.PlayedGames.Add(new()
        {
            Id = id,
            Black = uid,
            White = practice.PlayedGames.Find(1)!.White,
            BoardSize = GameLine.Read(sgf)!.Size,
            ChessRule = ChessRule.CHINA,
            Komi = Match.AreaKomi,
            MoveCount = GameLine.Read(sgf)!.Moves.Count,
            Sgf = sgf,
        });
        return id;
    }
}
