using game_ai_vs;
using SetPiece = game_ai_vs.SetPiece;

namespace Mochuan.Client.Features.Ai;

/// <summary>The current run of the AI pass: its questions so far, and at its end its result.</summary>
public sealed class LevelCrashModel : SessionSingleton<LevelCrashModel>
{
    public List<AiVsQuestion> aiVsQuestions { get; private set; } = [];

    public long question_list_id { get; private set; }

    public FetchAiVsResultPageResponse Result { get; set; } = new();

    public void Begin(long id, IEnumerable<AiVsQuestion> questions) => (question_list_id, aiVsQuestions) = (id, [.. questions]);

    /// <summary>The board after these moves. Black begins and the colours alternate, whatever the moves say.</summary>
    public static BoardCell[,] GetBoardCell(IEnumerable<SetPiece> moves)
    {
        var record = new ChessData();
        record.Init(BoardSize.BS_19);
        foreach (var move in moves)
            record.PutStone(move.x ?? 0, move.y ?? 0);
        record.board.GetData(out _, out var cells, out _);
        return cells;
    }

    /// <summary>The question's two moves as discs with their letters. Marks have the row in x.</summary>
    public static IEnumerable<BoardCell> GetAnswerMarks(AiVsQuestion question) =>
        from choice in new[] { (Letter: "A", Move: question.answer?.answer_a), (Letter: "B", Move: question.answer?.answer_b) }
        where choice.Move is not null
        select new BoardCell { x = choice.Move.y ?? 0, y = choice.Move.x ?? 0, referenceValue = "1", labelOnTheStone = choice.Letter };

    public static StoneColor SideToPlay(AiVsQuestion question) => (StoneColor)(question.answer?.answer_a?.color ?? 0);
}
