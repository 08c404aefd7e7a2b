namespace Mochuan.Client.Features.Lad;

/// <summary>Shapes that lessons ask for.</summary>
public sealed partial class ChessBoardModel
{
    public int GetQiCount(StoneColor color) => GetQiPos(color).Count;

    /// <summary>Whether a stone of the colour would have a single liberty there.</summary>
    public bool IsTigerMouth(int x, int y, StoneColor color) =>
        Board.CanMoveAt(x, y) && Directions.Count(step => !Board.CanMoveAt(x + step.X, y + step.Y) && StoneAt(x + step.X, y + step.Y) != color) == 3;
}
