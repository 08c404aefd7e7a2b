namespace Mochuan.Client.Features.Records;

public sealed partial class Daggers
{
    /// <summary>The move after a round, as the AI service names it: tens for the daggers thrown with it, units for its colour.</summary>
    public int GetNextZodereType(int round)
    {
        var color = ColorOf(round + 1);
        var thrown = color == StoneColor.SC_NONE ? 0 : Following(round, color) switch
        {
            3 => 2,
            2 when ColorOf(round) != color => 1,
            _ => 0,
        };
        return thrown * 10 + (color == StoneColor.SC_BLACK ? 1 : 2);
    }
}
