namespace Mochuan.Online.Web;

/// <summary>Text in links.</summary>
public static partial class CGIMaker
{
    /// <summary>Undoes <see cref="UrlEncode"/>. A text that does not begin with an escape was never encoded.</summary>
    public static string UrlDecode(string text) => text.StartsWith('%') ? Uri.UnescapeDataString(text) : text;

    /// <summary>Base64 for the inside of an address.</summary>
    public static string ToBase64StringForUrl(byte[] bytes) =>
        Convert.ToBase64String(bytes).Replace('+', '*').Replace('/', '-').Replace('=', '.');

    public static string FromUrlToBase64String(string text) =>
        text.Replace('*', '+').Replace('-', '/').Replace('.', '=').Replace(" ", "");
}
