namespace Mochuan.Client.Model;

/// <summary>The other colour, and the packed form in which servers send moves.</summary>
public static class ChessUtil
{
    public static StoneColor GetOpponentStone(StoneColor stone) =>
        stone == StoneColor.SC_BLACK ? StoneColor.SC_WHITE : StoneColor.SC_BLACK;

    /// <summary>Five bits each for x and y, then the colour.</summary>
    public static int GetServerSetPiece(int x, int y, StoneColor color) => x & 31 | (y & 31) << 5 | ((int)color & 63) << 10;

    public static void ParseServerSetPiece(int setPiece, out int x, out int y, out StoneColor color)
    {
        x = setPiece & 31;
        y = setPiece >> 5 & 31;
        color = (StoneColor)(setPiece >> 10 & 63);
    }
}
