/*
 * Converts drawn positions to a BoardData and back; Lines strips indentation and blank lines, so
 * drawings can be indented with the test.
 */
namespace Mochuan.Tests.Model;

/// <summary>Positions as text: one line a row, X black, O white, anything else empty.</summary>
static class Diagram
{
    public static BoardData Board(string rows, StoneColor toMove)
    {
        // The number of lines is the board size, so a row shorter than that throws.
        var lines = Lines(rows);
        var stones = new vector<SetPiece>();
        for (var y = 0; y < lines.Length; y++)
            for (var x = 0; x < lines.Length; x++)
                if (lines[y][x] is 'X' or 'O')
                    stones.push_back(new(x, y, lines[y][x] == 'X' ? StoneColor.SC_BLACK : StoneColor.SC_WHITE));
        var board = new BoardData();
        board.Init(lines.Length, 0, stones, 0, ChessRule.CHINA);
        board.currStone = toMove;
        return board;
    }

    public static string Text(BoardData board)
    {
        board.GetData(out var size, out var cells, out _);
        // The stone's enum value is the index into ".XO", which needs empty, black and white to be
        // 0, 1 and 2.
        return string.Join('\n', Enumerable.Range(0, size).Select(y =>
            string.Concat(Enumerable.Range(0, size).Select(x => ".XO"[(int)cells[y, x].stone]))));
    }

    public static string[] Lines(string rows) =>
        rows.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
}
