using Mochuan.Practice.Engine.Net;

namespace Mochuan.Practice.Engine.Search;

/// <summary>What a position is worth, as Black sees it, or the sum of several such figures.</summary>
/// <param name="Win">The chance to win, from 0 to 1.</param>
/// <param name="Lead">In points, with komi.</param>
readonly record struct Worth(double Win, double Lead)
{
    /// <summary>The lead counts a little beside the chance to win, so that decided games are still played well.</summary>
    const double LeadWeight = 0.25, WideLead = 10;

    /// <summary>What a search hopes for too much in an even game: half of what the best move seems to lose once it is played, in a thousand positions.</summary>
    const double HopedWin = 0.013, HopedLead = 0.3;

    /// <summary>One figure to choose moves by, from 0 to 1.</summary>
    /// <param name="usualLead">The lead counts as far as it differs from this one.</param>
    public double For(byte side, double usualLead)
    {
        var black = (1 - LeadWeight) * Win + LeadWeight / (1 + Math.Exp((usualLead - Lead) / WideLead));
        return side == Stones.Black ? black : 1 - black;
    }

    /// <summary>
    /// Of many judgements that each err a little, a search picks those that err in favour of the side to move. Left uncorrected, a game's curve
    /// would go up and down with each move.
    /// </summary>
    public Worth WithoutHope(byte toMove)
    {
        var hope = 4 * Win * (1 - Win) * (toMove == Stones.Black ? 1 : -1);
        return new(Win - HopedWin * hope, Lead - HopedLead * hope);
    }

    public static Worth operator +(Worth left, Worth right) => new(left.Win + right.Win, left.Lead + right.Lead);

    public static Worth operator /(Worth sum, double count) => new(sum.Win / count, sum.Lead / count);
}
