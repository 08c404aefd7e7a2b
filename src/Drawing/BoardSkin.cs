using SkiaSharp;

namespace Mochuan.Drawing;

/// <summary>What a board is made of: the colours of its face, edge and lines, and how much grain shows.</summary>
public sealed record BoardSkin(string Name, SKColor[] Face, SKColor[] Edge, SKColor Line, float LineAlpha, float Grain, SKColor Coordinate)
{
    /// <summary>The built-in boards in the order of their skin numbers, which begin with 1.</summary>
    static readonly BoardSkin[] All =
    [
        Of("榧木", "#EBCB97 #E6C28A #DDB577", "#B98A4E #96693A", "#2E2012", .78f, 1, "#5A4019"),
        Of("桧木", "#F3E3C3 #EFDBB5 #E6CD9F", "#CBAE7C #AE9160", "#3A2C18", .72f, .6f, "#6A5230"),
        Of("胡桃", "#A87B55 #9A6D48 #87593A", "#6B452B #54341F", "#1A0F07", .85f, 1.3f, "#F0DEC8"),
        Of("青石", "#D3D8D4 #C8CECA #B9C1BD", "#98A29E #7F8A86", "#1C2429", .7f, 0, "#3A464C"),
        Of("素宣", "#FBFAF5 #F7F5EE #F1EEE4", "#D9D5C8 #C4BFB0", "#1C2429", .6f, 0, "#6A665A"),
        Of("夜川", "#2B363D #253037 #1F292F", "#151C20 #0F1518", "#C9D3D7", .42f, 0, "#A9B6BC"),
    ];

    public static BoardSkin Default => All[0];

    public static BoardSkin Slate => All[3];

    /// <summary>So dark that black stones need an outline.</summary>
    public bool IsDark => Face[0] == All[^1].Face[0];

    /// <summary>The board with this skin number; the default one when there is no such board.</summary>
    public static BoardSkin Numbered(int number) => number >= 1 && number <= All.Length ? All[number - 1] : Default;

    /// <summary>Line type 2 is the light lines of the darkest board; any other leaves the board its own.</summary>
    public BoardSkin WithLines(int? type) =>
        type == 2 ? this with { Line = All[^1].Line, LineAlpha = All[^1].LineAlpha, Coordinate = All[^1].Coordinate } : this;

    static BoardSkin Of(string name, string face, string edge, string line, float lineAlpha, float grain, string coordinate) =>
        new(name, Colors(face), Colors(edge), SKColor.Parse(line), lineAlpha, grain, SKColor.Parse(coordinate));

    static SKColor[] Colors(string text) => Array.ConvertAll(text.Split(' '), SKColor.Parse);
}
