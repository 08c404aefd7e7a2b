namespace Mochuan.Client.Ui.Board;

/// <summary>Shows only stones and territory on the common board: no numbers, marks or last move.</summary>
public sealed class FariyMiniGoBoard(RezovEvBoard view)
{
    readonly Dictionary<(int Row, int Col), int> stones = [];
    int lines = BoardPicture.MostLines;

    /// <summary>The stones stay where they are.</summary>
    public void InitBoard(int size, RezovEvBoard.BoardStyle style, bool showCoordinate)
    {
        lines = size;
        view.InitBoard(size, style, showCoordinate);
        foreach (var ((row, col), color) in stones)
            view.DrawStone(color, row, col);
    }

    public void ShowCoordinateNum() => view.ShowCoordinateNum();

    public void HideCoordinateNum() => view.HideCoordinateNum();

    /// <returns>0, or -1 for a colour other than none (0), black (1) and white (2).</returns>
    public int DrawStone(int color, int row, int col)
    {
        view.DrawStone(color, row, col);
        if (color is < 0 or > 2)
            return -1;
        stones[(row, col)] = color;
        return 0;
    }

    public void Clear()
    {
        Fill(lines, (_, _) => 0);
        stones.Clear();
        HideAllTrendPoint();
    }

    /// <summary>The cells are read by row and column.</summary>
    public void RefreshBoard(BoardCell[,] cells, int size) => Fill(size, (row, col) => (int)cells[row, col].stone);

    /// <summary>The cells are read by column and row; a missing one leaves its point as it is.</summary>
    public void RefreshMiniBoard(BoardCell?[,] cells, int size) => Fill(size, (row, col) => (int?)cells[col, row]?.stone);

    /// <summary>Scatters black stones over about half of the points.</summary>
    public void DrawALlStone() => Fill(lines, (_, _) => World.Current.Chance.Next(2));

    public void ShowTrendPoint(int color, int row, int col) => view.ShowTrendPoint(color, row, col);

    public void HideAllTrendPoint() => view.HideAllTrendPoint();

    public RezovEvBoard.RowCol GetClickRowCol(Point position) => view.GetClickRowCol(position);

    void Fill(int size, Func<int, int, int?> colorAt)
    {
        for (var row = 0; row < size; row++)
            for (var col = 0; col < size; col++)
                if (colorAt(row, col) is { } color)
                    DrawStone(color, row, col);
    }
}
