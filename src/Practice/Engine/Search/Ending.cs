using Mochuan.Practice.Engine.Net;

namespace Mochuan.Practice.Engine.Search;

/// <summary>The end of a game, when both sides have passed.</summary>
static class Ending
{
    /// <summary>From here on the net is sure who owns a point.</summary>
    const float Sure = 0.6f;

    /// <summary>The result, dead stones taken off. Null while more points are open than there are lines.</summary>
    /// <param name="komi">What White gets, where area is counted.</param>
    public static Worth? Count(Position position, NetAnswer answer, double komi)
    {
        var open = answer.Owners.Count(owner => Math.Abs(owner) < Sure);
        if (open > position.Size)
            return null;
        var lead = answer.Owners.Sum(owner => Math.Abs(owner) < Sure ? 0 : Math.Sign(owner));
        var blackLead = (position.ToMove == Stones.Black ? lead : -lead) - komi;
        return new Worth(blackLead switch { > 0 => 1, < 0 => 0, _ => 0.5 }, blackLead);
    }
}
