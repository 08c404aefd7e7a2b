using System.Security.Cryptography;

namespace Mochuan.Rules;

/// <summary>MD5 as hexadecimal text, the form that servers and file names use.</summary>
public static class FileMD5Helper
{
    public static string GenerateStringMD5(byte[] fileByte, bool isUpper)
    {
        var digest = MD5.HashData(fileByte);
        return isUpper ? Convert.ToHexString(digest) : Convert.ToHexStringLower(digest);
    }

    /// <summary>The form in which passwords and proofs travel.</summary>
    public static string OfText(string text) => GenerateStringMD5(Encoding.UTF8.GetBytes(text), isUpper: false);

    /// <summary>Of an empty text the empty text.</summary>
    public static string GenerateStringMD5(string str, bool isUpper) =>
        str.Length == 0 ? "" : GenerateStringMD5(Encoding.UTF8.GetBytes(str), isUpper);
}
