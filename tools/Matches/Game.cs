using System.Globalization;
using Mochuan.Practice.Engine;
using Mochuan.Practice.Game;

namespace Mochuan.Matches;

/// <summary>A finished game.</summary>
/// <param name="BlackLead">In points; null when a side gave up.</param>
sealed record Game(Match Match, StoneColor Winner, double? BlackLead)
{
    /// <param name="handicap">With stones given, there is no komi.</param>
    public static async Task<Game> Play(int lines, IGoPlayer black, IGoPlayer white, GnuGo referee, int handicap = 0)
    {
        var match = new Match(new GameRule { boardsize = lines, chess_rule = (int)ChessRule.CHINA, komi = handicap > 0 ? 0 : Match.AreaKomi, handicap = handicap });
        while (!match.EndsWithTwoPasses && match.Moves.Count < 3 * lines * lines)
        {
            var side = match.ToMove;
            var choice = await (side == StoneColor.SC_BLACK ? black : white).Choose(match);
            if (choice.Resigns)
                return new Game(match, ChessUtil.GetOpponentStone(side), null);
            if (!choice.IsStone || !match.Play(side, choice.X, choice.Y))
                match.Pass(side);
        }
        await referee.SetUp(GameLine.Of(match));
        var score = (await referee.Ask("final_score")).Trim();
        var lead = score.Length < 3 ? 0 : double.Parse(score.AsSpan(2), CultureInfo.InvariantCulture) * (score[0] == 'B' ? 1 : -1);
        return new Game(match, lead > 0 ? StoneColor.SC_BLACK : lead < 0 ? StoneColor.SC_WHITE : StoneColor.SC_NONE, lead);
    }
}
