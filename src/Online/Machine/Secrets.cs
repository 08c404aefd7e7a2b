using System.Security.Cryptography;

namespace Mochuan.Online;

/// <summary>Protects stored login tokens: encrypted for the OS user where the system offers that, else by the file's permissions.</summary>
public static class Secrets
{
    const string SealedByWindows = "dpapi:";

    public static string Seal(string text) => OperatingSystem.IsWindows() && text.Length > 0
        ? SealedByWindows + Convert.ToBase64String(ProtectedData.Protect(Encoding.UTF8.GetBytes(text), null, DataProtectionScope.CurrentUser))
        : text;

    /// <summary>Empty for what another user or machine has sealed.</summary>
    public static string Open(string text)
    {
        if (!text.StartsWith(SealedByWindows, StringComparison.Ordinal))
            return text;
        if (!OperatingSystem.IsWindows())
            return "";
        try
        {
            var bytes = Convert.FromBase64String(text[SealedByWindows.Length..]);
            return Encoding.UTF8.GetString(ProtectedData.Unprotect(bytes, null, DataProtectionScope.CurrentUser));
        }
        catch (Exception error) when (error is CryptographicException or FormatException)
        {
            return "";
        }
    }
}
