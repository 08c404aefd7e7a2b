using SkiaSharp;

namespace Mochuan.Drawing;

/// <summary>What the stones of one colour are made of: one light falling on a ball, from its brightest spot to its rim.</summary>
/// <param name="Focus">The brightest spot, in the box around the stone.</param>
/// <param name="Reach">How far the light reaches, as a part of the stone's width.</param>
public sealed record StoneSkin(string Name, SKPoint Focus, float Reach, SKColor[] Colors, float[] Stops)
{
    /// <summary>The built-in pairs, black and white, in the order of their skin numbers.</summary>
    static readonly (StoneSkin Black, StoneSkin White)[] Pairs =
    [
        (Black("石黑", "#5A646A #4D575D #384146 #252C30 #141A1D #0B0F11"), White("贝白", "#FFFFFF #F7F6F2 #DFDDD5 #C2BFB4")),
        (Black("墨玉", "#5E8A78 #507C6A #3B6756 #275043 #16362B #0D251D"), White("青玉", "#FBFFF9 #E6F0E4 #C5D6C7 #A5BAA9")),
        (Black("星夜", "#6485AD #54749C #3C5A82 #284064 #172844 #0D182C"), White("月白", "#FFFFFF #EDF2FA #CBD6E8 #A9B7CF")),
    ];

    public const int FirstNumber = 1001;

    /// <summary>The stone of a colour (1 black, 2 white) with this skin number; the default one when there is no such pair.</summary>
    public static StoneSkin Numbered(int number, int color)
    {
        var index = number - FirstNumber;
        var pair = Pairs[index >= 0 && index < Pairs.Length ? index : 0];
        return color == 2 ? pair.White : pair.Black;
    }

    public static StoneSkin Default(int color) => Numbered(FirstNumber, color);

    static StoneSkin Black(string name, string colors) => new(name, new(.36f, .30f), .78f, Parse(colors), [0, .12f, .28f, .5f, .8f, 1]);

    static StoneSkin White(string name, string colors) => new(name, new(.38f, .32f), .80f, Parse(colors), [0, .55f, .85f, 1]);

    static SKColor[] Parse(string colors) => Array.ConvertAll(colors.Split(' '), SKColor.Parse);
}
