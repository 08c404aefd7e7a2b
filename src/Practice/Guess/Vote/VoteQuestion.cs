using proto.game;

namespace Mochuan.Practice.Guess;

/// <summary>A position of a recorded game, with the move that was played hidden among others.</summary>
/// <param name="Line">The game up to the question.</param>
public sealed record VoteQuestion(PlayedGame Game, GameLine Line, string Position, Move Played, Move[] Choices)
{
    public const int ChoiceCount = 3;

    const int EarliestMove = 8;

    /// <summary>1 for A, 2 for B, 3 for C.</summary>
    public int RightChoice => Array.IndexOf(Choices, Played) + 1;

    public static VotePoint PointOf(Move move) => new() { x = move.Y, y = move.X };

    /// <summary>From the first half of one of the house's games. They take turns: a later position of the same game would show the answer.</summary>
    /// <param name="before">The room's last question; null when it has had none.</param>
    public static VoteQuestion Draw(PracticeContext practice, VoteQuestion? before)
    {
        var games = practice.Exhibitions.PlainGames.Where(game => game.BoardSize == BoardSize.BS_19).ToArray();
        var last = before is null ? practice.Chance.Next(games.Length) : Array.FindIndex(games, game => game.Id == before.Game.Id);
        var game = games[(last + 1) % games.Length];
        var line = game.Line();
        var moves = practice.Chance.Next(EarliestMove, line.Moves.Count / 2);
        var question = After(moves, game, _ => []);
        var (played, position) = (question.Played, question.Position);

        // Where the engine knows too few other moves, the player's own later ones stand in.
        var candidates = practice.Analyst.KnownCurve(line)?.Candidates(moves).Select(candidate => candidate.Move) ?? [];
        var later = line.Moves.Skip(moves).Where(move => move.Side == played.Side);
        Move[] choices =
        [
            .. candidates.Concat(later).Prepend(played).Where(move => !move.IsPass && position[move.Y * BoardSize.BS_MAX + move.X] == '0')
                .Distinct().Take(ChoiceCount),
        ];
        practice.Chance.Shuffle(choices);
        return question with { Choices = choices };
    }

    /// <param name="choices">For the side that is to move.</param>
    public static VoteQuestion After(int moves, PlayedGame game, Func<StoneColor, Move[]> choices)
    {
        var line = game.Line();
        var played = line.Moves[moves];
        return new(game, line.After(moves), game.Replay(moves).Position(), played, choices(played.Side));
    }
}
