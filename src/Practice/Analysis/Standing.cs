namespace Mochuan.Practice.Analysis;

/// <summary>How a game stands: black's lead in points, and black's chances from 0 to 1.</summary>
public readonly record struct Standing(double BlackLead, double BlackRate)
{
    /// <summary>A smaller lead is not worth naming a leader.</summary>
    const double LeastLead = 1;

    public bool IsClose => Math.Abs(BlackLead) < LeastLead;

    /// <summary>Chances in tenths of a percent, as clients show them: their rounding then changes no grade.</summary>
    public static Standing Of(double blackLead, double blackRate) => new(Math.Round(blackLead, 1), Math.Round(blackRate, 3));

    public double Lead(StoneColor side) => side == StoneColor.SC_BLACK ? BlackLead : 0 - BlackLead;

    public double Rate(StoneColor side) => side == StoneColor.SC_BLACK ? BlackRate : Math.Round(1 - BlackRate, 3);

    /// <summary>The same, but no better for this side than the other standing.</summary>
    public Standing AtMost(Standing other, StoneColor side) => side == StoneColor.SC_BLACK
        ? new(Math.Min(BlackLead, other.BlackLead), Math.Min(BlackRate, other.BlackRate))
        : new(Math.Max(BlackLead, other.BlackLead), Math.Max(BlackRate, other.BlackRate));
}
