using System.Diagnostics;

namespace Mochuan.Online;

/// <summary>Small services that everybody needs: the version, the browser, checks of names, and the clock with its texts.</summary>
public static partial class UtilityTools
{
    /// <summary>A build for the store of that name leaves out what the store forbids.</summary>
    public static bool IsGooglePlayChannel => false;

    /// <summary>Leaves out the gifts to champions.</summary>
    public static bool IsChampionBlocked => ServiceSettings.Inst.IsChampionBlocked;

    public static string CurVersion { get; } = typeof(UtilityTools).Assembly.GetName().Version!.ToString(3);

    /// <summary>The distribution channel that servers count this client under.</summary>
    public static int CurChannelId => ServiceSettings.Inst.Channel;

    /// <summary>Other addresses could start programs or read files.</summary>
    public static bool IsWebAddress(string url) => Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "https" or "http";

    /// <summary>Opens a web address in the system's browser; false where there is none.</summary>
    public static bool OpenURL(string url)
    {
        if (!IsWebAddress(url))
        {
            Log.Error("OpenURL: not a web address");
            return false;
        }
        try
        {
            Process.Start(new ProcessStartInfo(new Uri(url).AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Log.Error($"OpenURL: no browser: {error.Message}");
            return false;
        }
    }

    /// <summary>Whether the text holds anything that names may not.</summary>
    public static bool CheckSpecial(string str) => !str.All(ProfileTerms.AllowsInNames);

    public static string gb2312_utf8(string text) => ProblemText.InGb2312(text);
}
