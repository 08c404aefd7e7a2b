namespace Mochuan.Gallery;

/// <summary>The window as it opens, or maximised on a large or a small 16:9 screen.</summary>
public enum Shape
{
    Tall,
    Wide,
    Low,
}
