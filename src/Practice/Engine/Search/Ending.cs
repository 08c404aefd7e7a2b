using Mochuan.Practice.Engine.Net;

namespace Mochuan.Practice.Engine.Search;

/// <summary>The end of a game, when both sides have passed.</summary>
static class Ending
{
    /// <summary>Less sure than this, a stone may still die or come to life.</summary>
    const float Sure = 0.4f;

    /// <summary>Who owns what. Null while more than neutral points is left to play.</summary>
    public static Judgement? Judge(Position position, NetAnswer answer)
    {
        for (var point = 0; point < position.Pass; point++)
            if (position.Stones[point] != Stones.Empty && Math.Abs(answer.Owners[point]) < Sure)
                return null;
        var judgement = Territory.Judge(position.Stones, Array.ConvertAll(answer.Owners, owner => (double)(position.ToMove == Stones.Black ? owner : -owner)));
        return judgement.IsSettled ? judgement : null;
    }

    /// <param name="komi">What White gets, where area is counted.</param>
    public static Worth Count(Judgement judgement, int size, double komi)
    {
        var blackLead = 2 * judgement.BlackArea - size * size - komi;
        return new Worth(blackLead switch { > 0 => 1, < 0 => 0, _ => 0.5 }, blackLead);
    }
}
