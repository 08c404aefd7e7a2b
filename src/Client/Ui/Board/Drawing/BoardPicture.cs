namespace Mochuan.Client.Ui.Board;

/// <summary>Everything that a board shows at one moment. The control changes it, the painter draws a copy.</summary>
public sealed class BoardPicture
{
    public const int MostLines = 19;

    public int Lines = MostLines;
    public bool IsSmall;
    public bool HasCoordinates;
    public BoardSkin Skin = BoardSkin.Default;
    public int StoneSkinNumber = StoneSkin.FirstNumber;

    /// <summary>By row and column.</summary>
    public BoardPoint[,] Points = new BoardPoint[MostLines, MostLines];

    public (int Row, int Col)? LastMove, Forbidden, CrossLine;

    /// <summary>The last seconds of the player whose turn it is, shown on the last stone.</summary>
    public string? Countdown;

    public List<SpecialNode> Nodes = [];

    /// <summary>The point under the pointer, or the one that the arrow keys have reached.</summary>
    public (int Row, int Col, bool ByKey)? Hover;

    /// <summary>The stone carried there; 0 when it is not the player's turn.</summary>
    public int HoverColor;

    /// <summary>The stone just placed: it comes down while its stage goes from 0 to 1, its seal appears from 1 to 2.</summary>
    public (int Row, int Col, float Stage)? Landing;

    /// <summary>Captured stones on their way, in units of the control.</summary>
    public List<(int Color, float X, float Y)> Flying = [];

    public bool IsOnBoard(int row, int col) => row >= 0 && row < Lines && col >= 0 && col < Lines;

    /// <summary>The one stone that is here and was not there; null when there are several.</summary>
    public (int Row, int Col)? NewStone(BoardPicture former)
    {
        (int, int)? found = null;
        for (var row = 0; row < Lines; row++)
            for (var col = 0; col < Lines; col++)
            {
                if (!IsSettled(row, col) || former.IsSettled(row, col))
                    continue;
                if (found is not null)
                    return null;
                found = (row, col);
            }
        return found;
    }

    /// <summary>Whether a stone lies here for good, not only until it is confirmed.</summary>
    public bool IsSettled(int row, int col) => Points[row, col] is { Stone: not 0, IsPending: false } && CrossLine != (row, col);

    public BoardPicture Copy()
    {
        var copy = (BoardPicture)MemberwiseClone();
        copy.Points = (BoardPoint[,])Points.Clone();
        copy.Nodes = [.. Nodes];
        copy.Flying = [.. Flying];
        return copy;
    }
}
