namespace Mochuan.Gallery;

/// <summary>The window as it opens, or maximised on a 16:9 screen.</summary>
enum Shape
{
    Tall,
    Wide,
}
