namespace Mochuan.Practice.Analysis;

/// <summary>How a game stood after each of its moves. No move gains: clients grade a move by the size of the change.</summary>
/// <remarks>When the game goes on, only the last standing may still change.</remarks>
public sealed class Curve
{
    readonly IReadOnlyList<Evaluation> evaluations;
    readonly Standing[] standings;

    /// <param name="evaluations">Of every position, from the one before the first move.</param>
    /// <param name="leadAfterBest">The estimate when the engine's best move has been added to the last position.</param>
    public Curve(GameLine game, IReadOnlyList<Evaluation> evaluations, double leadAfterBest)
    {
        Game = game;
        this.evaluations = evaluations;
        double[] estimates = [.. evaluations.Select(position => position.BlackLead), leadAfterBest];
        standings = new Standing[evaluations.Count];
        for (var moves = 0; moves < standings.Length; moves++)
        {
            // The estimate zigzags with the side to move; the mean of two does not.
            var standing = Standing.Of((estimates[moves] + estimates[moves + 1]) / 2, game.Size, moves);
            standings[moves] = moves == 0 ? standing : standing.AtMost(standings[moves - 1], game.Moves[moves - 1].Side);
        }
    }

    public GameLine Game { get; }

    /// <summary>Entry k is the standing after k moves.</summary>
    public IReadOnlyList<Standing> Standings => standings;

    /// <summary>The engine's choices after so many moves, best first, from the quick look that the curve is made of.</summary>
    public IReadOnlyList<Candidate> Candidates(int moves) => Candidates(moves, evaluations[moves]);

    /// <summary>The choices of another look at the same position, with figures that agree with the curve.</summary>
    public IReadOnlyList<Candidate> Candidates(int moves, Evaluation evaluation) =>
    [
        .. evaluation.Proposals.Take(Candidate.Most)
            .Select((proposal, rank) => rank > 0 && moves < Game.Moves.Count && proposal.Line[0] == Game.Moves[moves]
                ? AsPlayed(proposal, standings[moves + 1])
                : standings[moves].After(proposal, Game.Size, moves))
            .OrderByDescending(candidate => candidate.WinRate),
    ];

    /// <summary>Of a lesser choice that was really played, the curve knows better than the engine's guess what it was worth.</summary>
    static Candidate AsPlayed(Proposal proposal, Standing after) => new(proposal.Line, after.Lead(proposal.Line[0].Side), after.Rate(proposal.Line[0].Side));

    /// <summary>What a move cost its player, in chances from 0 to 1. The first move has the index 0.</summary>
    public double RateLost(int index) => standings[index].Rate(Game.Moves[index].Side) - standings[index + 1].Rate(Game.Moves[index].Side);

    public double PointsLost(int index) => standings[index].Lead(Game.Moves[index].Side) - standings[index + 1].Lead(Game.Moves[index].Side);
}
