namespace Mochuan.Client.Features.Lad;

/// <summary>Marks of lessons.</summary>
public sealed partial class BoardView
{
    /// <summary>Three layers of marks that outlast the moves; each call replaces its own.</summary>
    public void CreateSurplusFlag(IEnumerable<(int X, int Y)> points) => Mark("+", points);

    public void CreateReversalFlag(IEnumerable<(int X, int Y)> points) => Mark("×", points);

    public void CreateLessThanFlag(IEnumerable<(int X, int Y)> points) => Mark("−", points);
}
