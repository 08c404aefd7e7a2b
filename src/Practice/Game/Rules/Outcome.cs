using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>How a game ended.</summary>
/// <param name="Points">The margin in hundredths, or a negative special result.</param>
public sealed record Outcome(StoneColor Winner, int Points, ENGameEndReason Reason)
{
    public static Outcome Special(StoneColor winner, SpecialResult kind, ENGameEndReason reason) => new(winner, (int)kind, reason);

    public static readonly Outcome TooFewMoves = new(StoneColor.SC_NONE, 0, ENGameEndReason.EER_INVALIDGAME_ROUNDNUM_TOO_SMALL);

    public static readonly Outcome FirstMoveTooLate = new(StoneColor.SC_NONE, 0, ENGameEndReason.EER_FIRST_STONE_TIMEOUT);

    /// <summary>A game that never got going leaves no record and changes no account.</summary>
    public bool Counts => this != TooFewMoves && this != FirstMoveTooLate;

    /// <summary>Clients have words of their own for the other endings.</summary>
    public string Description => this == TooFewMoves ? "手数太少，本局不计成绩" : "";
}
