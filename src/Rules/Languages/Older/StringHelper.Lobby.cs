namespace Mochuan.Rules;

public static partial class StringHelper
{
    /// <summary>A copy of a UTF-8 text with a blank for each character of four bytes or more and for the "s" of "%s"; zeros fill it up.</summary>
    /// <param name="bytes">The text.</param>
    /// <param name="length">0 for all up to the first zero.</param>
    public static byte[] FliterInvalidString(byte[] bytes, int length = 0)
    {
        var clean = new byte[length == 0 ? GetByteArrayLenth(bytes) : Math.Min(length, bytes.Length)];
        for (int from = 0, to = 0; from < clean.Length; to++)
        {
            var width = bytes[from] switch { >= 252 => 6, >= 248 => 5, >= 240 => 4, _ => 1 };
            var isPlaceholder = from > 0 && bytes[from - 1] == '%' && bytes[from] == 's';
            clean[to] = width > 1 || isPlaceholder ? (byte)' ' : bytes[from];
            from += width;
        }
        return clean;
    }

    /// <summary>How many bytes stand before the first zero.</summary>
    public static int GetByteArrayLenth(byte[] bytes) => Array.IndexOf(bytes, (byte)0) is >= 0 and var end ? end : bytes.Length;
}
