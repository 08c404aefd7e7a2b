namespace Mochuan.Practice.Analysis;

/// <summary>What goes to and fro in a curve with each move.</summary>
/// <remarks>
/// Where each side in its turn seems to have a strong move, and neither plays it, there is none: the engine has not found the answer to it.
/// A strong judge sees nothing in such swings, however long the engine looks. A single loss that is given back at once may be two mistakes.
/// </remarks>
static class Swings
{
    /// <summary>The curve runs through the middle of them.</summary>
    public static Standing[] Without(IReadOnlyList<Standing> standings) =>
        [.. Steady([.. standings.Select(each => each.BlackLead)]).Zip(Steady([.. standings.Select(each => each.BlackRate)]), Standing.Of)];

    static IEnumerable<double> Steady(double[] values)
    {
        return values.Select((value, moves) =>
        {
            var (before, after) = (Step(moves - 1), Step(moves));
            var swing = Math.Min(Return(before, after), Math.Max(Return(Step(moves - 2), before), Return(after, Step(moves + 1))));
            return value - Math.Sign(before) * swing / 2;
        });

        double Step(int moves) => moves >= 0 && moves < values.Length - 1 ? values[moves + 1] - values[moves] : 0;

        // How much of one step the next takes back.
        static double Return(double step, double next) => step * next < 0 ? Math.Min(Math.Abs(step), Math.Abs(next)) : 0;
    }
}
