namespace Mochuan.Practice.Analysis;

/// <summary>How a game stood after each of its moves, and how good these were.</summary>
/// <remarks>No move gains, since clients grade a move by the size of the change, unless its player moves twice in a row.</remarks>
public sealed class Curve
{
    readonly IReadOnlyList<Evaluation> evaluations;
    readonly Standing[] standings;
    OrlenGaojiWinrate? grades;

    /// <param name="evaluations">Of every position, from the one before the first move.</param>
    public Curve(GameLine game, IReadOnlyList<Evaluation> evaluations)
    {
        Game = game;
        this.evaluations = evaluations;
        standings = Swings.Without([.. evaluations.Select(position => position.Standing)]);
        // The count is certain: before the last move its player stood no worse.
        if (game.IsOver && game.Moves is [.., { Side: var last }])
            standings[^2] = standings[^2].AtMost(standings[^1], ChessUtil.GetOpponentStone(last));
        for (var moves = 1; moves < standings.Length; moves++)
            if (ToMoveAfter(moves) != game.Moves[moves - 1].Side)
                standings[moves] = standings[moves].AtMost(standings[moves - 1], game.Moves[moves - 1].Side);
    }

    public GameLine Game { get; }

    /// <summary>Entry k is the standing after k moves.</summary>
    public IReadOnlyList<Standing> Standings => standings;

    /// <summary>The moves graded by the clients' own rules, so that all that the service says of them agrees with their marks.</summary>
    public OrlenGaojiWinrate Grades => grades ??= Grade();

    /// <summary>The engine's choices after so many moves, best first, with figures that agree with the curve.</summary>
    public IReadOnlyList<Candidate> Candidates(int moves) =>
    [
        .. evaluations[moves].Candidates.Take(Candidate.Most).Select((choice, rank) => choice with { Standing = StandingAfter(choice, rank, moves) })
            .OrderByDescending(choice => choice.WinRate),
    ];

    public IReadOnlyList<JudgedMove> MovesOf(StoneColor side) =>
        [.. Game.Moves.Index().Where(move => move.Item.Side == side).Select(move => new JudgedMove(this, move.Index))];

    /// <summary>What a move cost its player, in chances from 0 to 1. The first move has the index 0.</summary>
    public double RateLost(int index) => Lost(index, (standing, side) => standing.Rate(side));

    public double PointsLost(int index) => Lost(index, (standing, side) => standing.Lead(side));

    double Lost(int index, Func<Standing, StoneColor, double> worth) =>
        Math.Max(0, worth(standings[index], Game.Moves[index].Side) - worth(standings[index + 1], Game.Moves[index].Side));

    StoneColor ToMoveAfter(int moves) => moves < Game.Moves.Count ? Game.Moves[moves].Side : Game.ToMove;

    /// <summary>Of a lesser choice that was really played, the curve knows better what it was worth. None is better than the best.</summary>
    Standing StandingAfter(Candidate choice, int rank, int moves) => rank == 0 ? standings[moves]
        : (moves < Game.Moves.Count && choice.Move == Game.Moves[moves] ? standings[moves + 1] : choice.Standing).AtMost(standings[moves], choice.Move.Side);

    OrlenGaojiWinrate Grade()
    {
        var graded = OrlenGaojiWinrate.ForReview();
        for (var moves = 0; moves < standings.Length; moves++)
            if (Candidates(moves) is [_, ..] choices)
                graded.SetEachRoundBlackWinRateArray(moves, ToMoveAfter(moves), [.. choices.Select(ItemOf)]);
        graded.GenerateActualWinrate(new SetPieceData { mainBranch = new(Game.Moves.Select(PieceOf)) });
        return graded;
    }

    static WinrateItem ItemOf(Candidate choice) => new() { WinPercent = Percent.OfFraction((float)choice.WinRate), SetPieces = [PieceOf(choice.Move)] };

    static SetPiece PieceOf(Move move) => new(move.X, move.Y, move.Side);
}
