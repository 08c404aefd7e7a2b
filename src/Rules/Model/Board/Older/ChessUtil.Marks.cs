namespace Mochuan.Rules.Model;

/// <summary>Packed marks.</summary>
public static partial class ChessUtil
{
    public static int MakeRefPoint(int x, int y, ReferencePointType type) => MakeXYInt(x, y, (int)type);

    /// <summary>The same with eight bits for the kind of mark.</summary>
    public static int MakeRefPointEx(int x, int y, ReferencePointType type) => MakeXYInt(x, y, (int)type, codeBits: 8);

    public static void ParseRefPointEx(int refPoint, out int x, out int y, out ReferencePointType type) =>
        type = (ReferencePointType)ParseXYInt(refPoint, out x, out y, codeBits: 8);
}
