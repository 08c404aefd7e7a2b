namespace Mochuan.Rules.Model;

/// <summary>A mark that is shown with a move; the character is the label of a letter mark.</summary>
public sealed record ReferencePoint(int x, int y, ReferencePointType type, char character = '\0')
{
    /// <summary>Packed like a move, with the type in the colour's place.</summary>
    public static ReferencePoint fromProto(int packed)
    {
        ChessUtil.ParseRefPoint(packed, out var x, out var y, out var type);
        return new(x, y, type);
    }
}
