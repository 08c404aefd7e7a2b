namespace Mochuan.Client.Features.Shop;

/// <summary>Text as numbers, and the usual membership.</summary>
public static partial class ShopHelp
{
    /// <summary>The code of each character, followed by a blank.</summary>
    public static string NumberToASCII(string text) => string.Concat(text.Select(letter => $"{(int)letter} "));

    public static string ASCIIToNumber(string codes) =>
        string.Concat(codes.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(code => (char)int.Parse(code, CultureInfo.InvariantCulture)));

    public static void ShowBuyVip() => OpenVip(UsualTab, VipOpenFrom.Unknown);
}
