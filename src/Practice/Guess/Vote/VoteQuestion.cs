using proto.game;

namespace Mochuan.Practice.Guess;

/// <summary>A position of a recorded game, with the move that was played hidden among others.</summary>
/// <param name="Line">The game up to the question.</param>
public sealed record VoteQuestion(PlayedGame Game, GameLine Line, string Position, Move Played, Move[] Choices)
{
    public const int ChoiceCount = 3;

    const int FirstId = 2000;

    /// <summary>Games of house players that nobody can watch or open. Each ends with the move that is asked for, and has marks on the other choices.</summary>
    static readonly Lazy<string[]> records = new(() => [.. HouseGames.Records("VoteGames.sgf")]);

    /// <summary>1 for A, 2 for B, 3 for C.</summary>
    public int RightChoice => Array.IndexOf(Choices, Played) + 1;

    public static VotePoint PointOf(Move move) => new() { x = move.Y, y = move.X };

    /// <summary>A new one where there is one. The recorded games take turns, so that each comes back after hours.</summary>
    /// <param name="before">The room's last question; null when it has had none.</param>
    public static VoteQuestion Draw(PracticeContext practice, VoteQuestion? before)
    {
        var count = records.Value.Length;
        var index = before?.Game.Id is { } last && last < FirstId + count ? (last - FirstId + 1) % count : practice.Chance.Next(count);
        var question = Find(practice, practice.NewQuestions.Take() ?? FirstId + index)!;
        practice.Chance.Shuffle(question.Choices);
        return question;
    }

    /// <summary>Null when no game for the vote room has this id.</summary>
    public static VoteQuestion? Find(PracticeContext practice, long id)
    {
        if ((practice.NewQuestions.Find(id) ?? records.Value.ElementAtOrDefault((int)(id - FirstId))) is not { } record)
            return null;
        var game = HouseGames.ReadOpen(record, id, practice);
        var line = game.Line();
        var (before, played) = (line.Moves.Count - 1, line.Moves[^1]);
        var others = new SgfProperties(record).Marks.Select(mark => new Move(mark.X, mark.Y, played.Side));
        return new(game, line.After(before), game.Replay(before).Position(), played, [played, .. others]);
    }
}
