namespace Mochuan.Client.Ui.Board;

/// <summary>Something drawn once at the size in use.</summary>
public interface IBoardArt : IDisposable
{
    int Pixels { get; }
}
