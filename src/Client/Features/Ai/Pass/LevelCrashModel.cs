using game_ai_vs;
using SetPiece = game_ai_vs.SetPiece;
using StoneColor = Mochuan.Client.Model.StoneColor;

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

    /// <summary>The question's position with the letters A and B on its two moves.</summary>
    public static BoardCell[,] GetQuestionBoard(AiVsQuestion question)
    {
        var cells = GetBoardCell(question.base_move);
        foreach (var (letter, move) in new[] { ('A', question.answer?.answer_a), ('B', question.answer?.answer_b) })
            if (move is not null && (move.x ?? 0, move.y ?? 0) is ( >= 0 and < BoardSize.BS_19, >= 0 and < BoardSize.BS_19) and var (x, y))
                (cells[y, x].referencePointType, cells[y, x].referencePointValue) = (ReferencePointType.RPT_ALPHABET, letter);
        return cells;
    }

    public static bool IsBlackToPlay(AiVsQuestion question) => question.answer?.answer_a?.color == (int)StoneColor.SC_BLACK;
}
