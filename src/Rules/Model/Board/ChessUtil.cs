namespace Mochuan.Rules.Model;

/// <summary>The other colour, and the packed form in which servers send moves.</summary>
public static partial class ChessUtil
{
    public static StoneColor GetOpponentStone(StoneColor stone) =>
        stone == StoneColor.SC_BLACK ? StoneColor.SC_WHITE : StoneColor.SC_BLACK;

    public static int GetServerSetPiece(int x, int y, StoneColor color) => MakeXYInt(x, y, (int)color);

    public static void ParseServerSetPiece(int setPiece, out int x, out int y, out StoneColor color) =>
        color = (StoneColor)ParseXYInt(setPiece, out x, out y);

    public static void ParseRefPoint(int refPoint, out int x, out int y, out ReferencePointType type) =>
        type = (ReferencePointType)ParseXYInt(refPoint, out x, out y);

    /// <summary>Five bits each for x and y, then the code: a colour or a kind of mark.</summary>
    public static int MakeXYInt(int x, int y, int code, int codeBits = 6) =>
        BitUtil.MakeSegment(x, 0, 5) | BitUtil.MakeSegment(y, 5, 5) | BitUtil.MakeSegment(code, 10, codeBits);

    /// <summary>Returns the code.</summary>
    public static int ParseXYInt(int packed, out int x, out int y, int codeBits = 6)
    {
        (x, y) = (BitUtil.GetSegment(packed, 0, 5), BitUtil.GetSegment(packed, 5, 5));
        return BitUtil.GetSegment(packed, 10, codeBits);
    }
}
