using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>How a game ended.</summary>
/// <param name="Points">The margin in hundredths, or one of the special results below nothing.</param>
public sealed record Outcome(StoneColor Winner, int Points, ENGameEndReason Reason)
{
    public static Outcome Special(StoneColor winner, SpecialResult kind, ENGameEndReason reason) => new(winner, (int)kind, reason);
}
