using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>How a game ended.</summary>
/// <param name="Points">The margin in hundredths, or a negative special result.</param>
public sealed record Outcome(StoneColor Winner, int Points, ENGameEndReason Reason)
{
    public static Outcome Special(StoneColor winner, SpecialResult kind, ENGameEndReason reason) => new(winner, (int)kind, reason);

    public static readonly Outcome TooFewMoves = Void("手数太少，本局不计成绩");

    public static readonly Outcome FirstMoveTooLate = Void("第一手超时，本局不计成绩");

    /// <summary>A game that never got going leaves no record and changes no account.</summary>
    public bool Counts => Reason != ENGameEndReason.EER_INVALIDGAME_ROUNDNUM_TOO_SMALL;

    /// <summary>The loser has given up early at the winner's request, and keeps his record.</summary>
    public bool SparesLoser { get; init; }

    /// <summary>Clients have words of their own for the endings that count.</summary>
    public string Description { get; private init; } = "";

    /// <summary>The only reason that clients read as a game without a result: for every other they would show a draw.</summary>
    static Outcome Void(string description) =>
        new(StoneColor.SC_NONE, 0, ENGameEndReason.EER_INVALIDGAME_ROUNDNUM_TOO_SMALL) { Description = description };
}
