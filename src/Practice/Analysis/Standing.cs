namespace Mochuan.Practice.Analysis;

/// <summary>How a game stands: black's lead in points, and black's chances from 0 to 1.</summary>
public readonly record struct Standing(double BlackLead, double BlackRate)
{
    const double LeastRate = 0.001;

    /// <summary>The lead that wins 73 games in 100, by the number of moves played. Fitted on games of the engine against itself.</summary>
    static readonly (double Move, double Lead)[] onNineLines = [(2, 12.5), (15, 8.5), (30, 4.5)];
    static readonly (double Move, double Lead)[] onNineteenLines = [(2, 35), (50, 22.5), (100, 10.5), (150, 5)];

    public static Standing Of(double blackLead, int boardSize, int moves) =>
        new(Math.Round(blackLead, 1), RateOf(blackLead / Spread(boardSize, moves)));

    public double Lead(StoneColor side) => side == StoneColor.SC_BLACK ? BlackLead : 0 - BlackLead;

    public double Rate(StoneColor side) => side == StoneColor.SC_BLACK ? BlackRate : Math.Round(1 - BlackRate, 3);

    /// <summary>What a proposal leaves to its player of this standing.</summary>
    public Candidate After(Proposal proposal, int boardSize, int moves)
    {
        var side = proposal.Line[0].Side;
        var odds = Math.Log(Rate(side) / (1 - Rate(side))) - proposal.Lack / Spread(boardSize, moves);
        return new Candidate(proposal.Line, Math.Round(Lead(side) - proposal.Lack, 1), RateOf(odds));
    }

    /// <summary>The same, but no better for this side than the other standing.</summary>
    public Standing AtMost(Standing other, StoneColor side) => side == StoneColor.SC_BLACK
        ? new(Math.Min(BlackLead, other.BlackLead), Math.Min(BlackRate, other.BlackRate))
        : new(Math.Max(BlackLead, other.BlackLead), Math.Max(BlackRate, other.BlackRate));

    /// <summary>In tenths of a percent, as clients show it: their rounding then changes no grade.</summary>
    static double RateOf(double logOdds) => Math.Clamp(Math.Round(1 / (1 + Math.Exp(-logOdds)), 3), LeastRate, 1 - LeastRate);

    static double Spread(int boardSize, int moves)
    {
        var filled = moves / (double)(boardSize * boardSize);
        var (small, large) = (Between(onNineLines, filled * 9 * 9), Between(onNineteenLines, filled * 19 * 19));
        return Between([(9, small), (19, large)], boardSize);
    }

    static double Between((double At, double Value)[] table, double at) => Array.FindIndex(table, row => row.At >= at) switch
    {
        -1 => table[^1].Value,
        0 => table[0].Value,
        var next => double.Lerp(table[next - 1].Value, table[next].Value, (at - table[next - 1].At) / (table[next].At - table[next - 1].At)),
    };
}
