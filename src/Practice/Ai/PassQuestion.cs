using game_ai_vs;
using Mochuan.Practice.Engine.Search;

namespace Mochuan.Practice.Ai;

/// <summary>A position from a stored game, with the engine's first choice and a clearly worse move.</summary>
sealed record PassQuestion(GameLine Position, Candidate Best, Move Worse, AnswerType RightAnswer)
{
    const int FirstMove = 12, LastMove = 110, Tries = 6, GamesToChooseFrom = 50, Reach = 3, MovesToCompare = 3;

    /// <summary>By how many points the other move is worse: at the first level, and at the least.</summary>
    const double FirstGap = 12, LeastGap = 4, GapLostEachLevel = 0.4;

    /// <summary>Null when the engine fails.</summary>
    public static async Task<PassQuestion?> Make(PracticeContext practice, int level)
    {
        var games = practice.PlayedGames.Select($"""
            SELECT * FROM games WHERE board_size = {BoardSize.BS_19} AND chess_rule != {ChessRule.CHIZI} AND move_count > {LastMove}
            ORDER BY id DESC LIMIT {GamesToChooseFrom}
            """);
        var gap = Math.Max(LeastGap, FirstGap - level * GapLostEachLevel);
        for (var tries = 0; tries < Tries && games.Count > 0;)
        {
            var game = games[practice.Chance.Next(games.Count)];
            var position = GameLine.Of(game.Replay(practice.Chance.Next(FirstMove, LastMove)));
            // Clients play the moves by turns from an empty board.
            if (position.SetUp.Count > 0 || position.Moves.Any(move => move.IsPass))
            {
                games.Remove(game);
                continue;
            }
            if (await practice.Analyst.Judge(position) is not { } judged)
                return null;
            if (judged.Candidates is [var best, ..] && await FindWorse(practice, position, best, gap) is { } worse)
                return new(position, best, worse, practice.Chance.Next(2) == 0 ? AnswerType.AnswerTypeA : AnswerType.AnswerTypeB);
            tries++;
        }
        return null;
    }

    /// <summary>Of some moves around the best one, that which loses about so many points. The engine by itself hardly looks at poor moves.</summary>
    static async Task<Move?> FindWorse(PracticeContext practice, GameLine position, Candidate best, double gap)
    {
        var board = Boards.PositionOf(position);
        var around = Enumerable.Range(0, board.Pass).Where(board.Allows).Select(point => Boards.MoveOf(point, position.Size, board.ToMove))
            .Where(move => move != best.Move && Math.Max(Math.Abs(move.X - best.Move.X), Math.Abs(move.Y - best.Move.Y)) <= Reach).ToArray();
        practice.Chance.Shuffle(around);
        (Move Move, double Loss)? worse = null;
        foreach (var move in around.Take(MovesToCompare))
            if (await practice.Analyst.Judge(position.With(move)) is { } after && best.Lead - after.Standing.Lead(move.Side) is >= LeastGap and var loss
                && (worse is not { } found || Math.Abs(loss - gap) < Math.Abs(found.Loss - gap)))
                worse = (move, loss);
        return worse?.Move;
    }

    public AiVsQuestion ToMessage(int index)
    {
        var (a, b) = RightAnswer == AnswerType.AnswerTypeA ? (Best.Line[0], Worse) : (Worse, Best.Line[0]);
        var question = new AiVsQuestion { question_index = index, answer = new() { answer_a = PieceOf(a), answer_b = PieceOf(b) } };
        question.base_move.AddRange(Position.Moves.Select(PieceOf));
        question.ai_move.AddRange(Best.Line.Select(PieceOf));
        return question;
    }

    /// <summary>The engine's line begins with the better move.</summary>
    public static AnswerType RightAnswerOf(AiVsQuestion question) =>
        (question.ai_move[0].x, question.ai_move[0].y) == (question.answer.answer_a.x, question.answer.answer_a.y) ? AnswerType.AnswerTypeA : AnswerType.AnswerTypeB;

    static game_ai_vs.SetPiece PieceOf(Move move) => new() { x = move.X, y = move.Y, color = (int)move.Side };
}
