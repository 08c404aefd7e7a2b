using BenchmarkDotNet.Attributes;
using Mochuan.Client.Ui.Board;
using SkiaSharp;

namespace Mochuan.Bench;

/// <summary>Drawing a board of 250 stones without a graphics card, at the size it has on a screen of 1440 lines.</summary>
[MemoryDiagnoser]
public class BoardBench : IDisposable
{
    const float Width = 696;

    readonly SKSurface window = SKSurface.Create(new SKImageInfo(720, 800, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
    readonly BoardPictures pictures = new();
    readonly BoardPicture board = new() { HasCoordinates = true };
    float scale = 1;

    [GlobalSetup]
    public void PutStones()
    {
        for (var i = 0; i < 250; i++)
            board.Points[i * 7 % 361 / 19, i * 7 % 361 % 19] = new() { Stone = 1 + i % 2, Number = Numbered ? $"{i + 1}" : "" };
        Draw();
    }

    [Params(false, true)]
    public bool Numbered { get; set; }

    [Benchmark]
    public void FullRedraw() => Draw();

    /// <summary>What a move costs: the control hands the painter a copy of all that is shown.</summary>
    [Benchmark]
    public void OneNewStone()
    {
        ref var point = ref board.Points[18, 18];
        point.Stone = 1 - point.Stone;
        Draw();
    }

    /// <summary>A new size of the window: wood, stones and shadows are drawn anew.</summary>
    [Benchmark]
    public void NewWindowSize()
    {
        scale = scale < .8f ? 1 : scale - .0005f;
        Draw();
    }

    public void Dispose() => window.Dispose();

    void Draw()
    {
        new BoardPainter(window.Canvas, board.Copy(), Width, scale, pictures).Draw();
        window.Flush();
    }
}
