using game_ai_vs;

namespace Mochuan.Practice.Ai;

/// <summary>A position from a stored game, with the engine's first choice and a clearly worse move.</summary>
sealed record PassQuestion(GameLine Position, Proposal Best, Move Worse, AnswerType RightAnswer)
{
    const int FirstMove = 12, LastMove = 110, Tries = 6, GamesToChooseFrom = 50;

    /// <summary>By how many points the other move is worse: at the first level, and at the least.</summary>
    const double FirstGap = 12, LeastGap = 4, GapLostEachLevel = 0.4;

    /// <summary>Null without an engine.</summary>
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
            if (await practice.Analyst.Study(position, Urgency.Asked) is not { } study)
                return null;
            if (study.Proposals.Where(other => other.Lack >= LeastGap).MinBy(other => Math.Abs(other.Lack - gap)) is { } worse)
                return new(position, study.Proposals[0], worse.Line[0], practice.Chance.Next(2) == 0 ? AnswerType.AnswerTypeA : AnswerType.AnswerTypeB);
            tries++;
        }
        return null;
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
