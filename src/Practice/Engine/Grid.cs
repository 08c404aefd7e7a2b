namespace Mochuan.Practice.Engine;

/// <summary>Positions as texts: a grid of 19 by 19, row by row from the top, whatever the size of the board.</summary>
static class Grid
{
    public const char Empty = '0', Black = '1', White = '2';

    public static int Point(int x, int y) => y * BoardSize.BS_MAX + x;
}
