namespace Mochuan.Practice.Analysis;

/// <summary>How a game stood after each of its moves. No move gains: clients grade a move by the size of the change.</summary>
public sealed class Curve
{
    readonly IReadOnlyList<Evaluation> evaluations;
    readonly Standing[] standings;

    /// <param name="evaluations">Of every position, from the one before the first move.</param>
    public Curve(GameLine game, IReadOnlyList<Evaluation> evaluations)
    {
        Game = game;
        this.evaluations = evaluations;
        standings = [.. evaluations.Select(position => position.Standing)];
        // The count is certain: before the last move its player stood no worse.
        if (game.IsOver && game.Moves is [.., { Side: var last }])
            standings[^2] = standings[^2].AtMost(standings[^1], ChessUtil.GetOpponentStone(last));
        for (var moves = 1; moves < standings.Length; moves++)
            standings[moves] = standings[moves].AtMost(standings[moves - 1], game.Moves[moves - 1].Side);
    }

    public GameLine Game { get; }

    /// <summary>Entry k is the standing after k moves.</summary>
    public IReadOnlyList<Standing> Standings => standings;

    /// <summary>The engine's choices after so many moves, best first, with figures that agree with the curve.</summary>
    public IReadOnlyList<Candidate> Candidates(int moves) =>
    [
        .. evaluations[moves].Candidates.Take(Candidate.Most).Select((choice, rank) => choice with { Standing = StandingAfter(choice, rank, moves) })
            .OrderByDescending(choice => choice.WinRate),
    ];

    /// <summary>Of a lesser choice that was really played, the curve knows better what it was worth. None is better than the best.</summary>
    Standing StandingAfter(Candidate choice, int rank, int moves) =>
        rank == 0 ? standings[moves]
        : moves < Game.Moves.Count && choice.Move == Game.Moves[moves] ? standings[moves + 1]
        : choice.Standing.AtMost(standings[moves], choice.Move.Side);

    /// <summary>What a move cost its player, in chances from 0 to 1. The first move has the index 0.</summary>
    public double RateLost(int index) => standings[index].Rate(Game.Moves[index].Side) - standings[index + 1].Rate(Game.Moves[index].Side);

    public double PointsLost(int index) => standings[index].Lead(Game.Moves[index].Side) - standings[index + 1].Lead(Game.Moves[index].Side);
}
