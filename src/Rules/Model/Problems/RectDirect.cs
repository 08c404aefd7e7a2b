namespace Mochuan.Rules.Model;

/// <summary>The side or corner of the board that something lies nearest to.</summary>
[Flags]
public enum RectDirect
{
    None = 0,
    Top = 1,
    Left = 2,
    TopLeft = Top | Left,
    Right = 4,
    TopRight = Top | Right,
    Bottom = 8,
    BottomLeft = Bottom | Left,
    BottomRight = Bottom | Right,
    Middle = 22,
}
