namespace Mochuan.Client.Features.Share;

/// <summary>How the older screens offer a link for sharing.</summary>
public static class H5Share
{
    public static void ShowH5Share(string url, string title, string content) => ShareView.ShowLink(kind: "", title, content, url);
}
