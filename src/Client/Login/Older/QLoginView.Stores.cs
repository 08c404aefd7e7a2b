namespace Mochuan.Client.Login;

/// <summary>The region of a phone's store.</summary>
public sealed partial class QLoginView
{
    public static bool IsIOSOverseas() => LanguageLoader.inst.IAPStoreRegion.Trim().ToUpperInvariant() is not ("" or "CHN" or "CN" or "UNKNOWN");
}
