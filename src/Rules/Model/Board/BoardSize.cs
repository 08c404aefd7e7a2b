namespace Mochuan.Rules.Model;

/// <summary>The usual numbers of lines. Records may have others, up to <see cref="BS_MAX"/>.</summary>
public static class BoardSize
{
    public const int BS_9 = 9;
    public const int BS_11 = 11;
    public const int BS_13 = 13;
    public const int BS_19 = 19;
    public const int BS_MAX = 19;
    public const int BS_CELLS_MAX = BS_MAX * BS_MAX;
}
