namespace Mochuan.Practice.Engine.Net;

/// <summary>The eight ways to turn and mirror a board: where each point comes to lie. The pass behind the last point stays.</summary>
public static class Views
{
    public const int Count = 8;

    public static short[][] Of(int lines) => [.. Enumerable.Range(0, Count).Select(view => View(lines, view))];

    static short[] View(int lines, int view)
    {
        var to = new short[lines * lines + 1];
        to[^1] = (short)(lines * lines);
        for (var point = 0; point < lines * lines; point++)
        {
            var (y, x) = Math.DivRem(point, lines);
            if ((view & 1) != 0)
                x = lines - 1 - x;
            if ((view & 2) != 0)
                y = lines - 1 - y;
            to[point] = (short)((view & 4) != 0 ? x * lines + y : y * lines + x);
        }
        return to;
    }
}
