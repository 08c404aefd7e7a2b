namespace Mochuan.Drawing;

/// <summary>Something drawn once at the size in use.</summary>
public interface IBoardArt : IDisposable
{
    int Pixels { get; }
}
