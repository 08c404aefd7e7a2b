namespace Mochuan.Client.Features.Lad;

/// <summary>Problems as small boards, three to a row.</summary>
public static class ProblemTiles
{
    public const int Columns = 3;
    public const double RowHeight = 272;

    const double BoardWidth = 192;

    /// <summary>Nearly every problem keeps to so many: all are drawn to one scale.</summary>
    const int LinesShown = 10;

    /// <summary>The pages of a tile's "mark".</summary>
    public enum Mark
    {
        None,
        Right,
        Wrong,
        Locked,
    }

    /// <param name="Note">Stands beside the title.</param>
    /// <param name="IsLast">The problem that was done last.</param>
    public sealed record Tile(string Sgf, string Title, Mark Mark, Action Open, string Note = "", bool IsLast = false);

    public static void ShowTiles(this PagedList list, IEnumerable<Tile> tiles, bool hasMore = false) =>
        list.RefillRows(tiles.Chunk(Columns), "ui://LADPractice/ChessRow", ShowRow, hasMore);

    static void ShowRow(Template row, Tile[] tiles)
    {
        for (var column = 0; column < Columns; column++)
        {
            var place = row.Child<Template>($"item{column}");
            place.IsVisible = column < tiles.Length;
            if (column < tiles.Length)
                Show(place, tiles[column]);
        }
    }

    static void Show(Template place, Tile tile)
    {
        var board = place.Child<MiniBoard>("miniBoard");
        if (!Equals(board.Tag, tile.Sgf))
            Draw(board, tile.Sgf);
        board.Tag = tile.Sgf;
        place.Say("title", tile.Title);
        place.Say("time", tile.Note);
        place.SetGObjectVisble("icon", tile.IsLast);
        place.Pages("mark").Page = (int)tile.Mark;
        place.OnClick("problem", tile.Open);
    }

    /// <summary>Of a problem that keeps to a corner or a side only that part is shown, enlarged.</summary>
    internal static void Draw(MiniBoard board, string sgf, double width = BoardWidth)
    {
        var view = new BoardView(board);
        view.LoadSgf(sgf);
        var lines = view.Model.Board.size;
        var stones = ChessRect.Around(view.Model.Board.initPieces);
        var isPart = lines > LinesShown && Math.Max(stones.right - stones.left, stones.bottom - stones.top) < LinesShown;
        board.Width = board.Height = isPart ? width * lines / LinesShown : width;
        board.HorizontalAlignment = HorizontalAlignment.Left;
        board.VerticalAlignment = VerticalAlignment.Top;
        var line = isPart ? width / LinesShown : 0;
        board.Margin = new Thickness(-line * FirstShown(stones.left, stones.right, lines), -line * FirstShown(stones.top, stones.bottom, lines), 0, 0);
    }

    /// <summary>An edge is shown where there is room for it, of two the nearer one.</summary>
    static double FirstShown(int first, int last, int lines)
    {
        var (fitsAtStart, fitsAtEnd) = (last < LinesShown, first >= lines - LinesShown);
        if (fitsAtStart && !(fitsAtEnd && first > lines - 1 - last))
            return 0;
        return fitsAtEnd ? lines - LinesShown : (first + last + 1 - LinesShown) / 2.0;
    }
}
