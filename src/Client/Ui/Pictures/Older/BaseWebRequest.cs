namespace WebRequestNew;

/// <summary>Web requests whose answer must be fresh: a time stamp in the address bypasses caches.</summary>
public static partial class BaseWebRequest
{
    /// <param name="url">With or without a query.</param>
    /// <param name="timeout">Seconds.</param>
    public static Task<WebReply> GetText(string url, int timeout) => WebClient.Inst.Get(UrlWithTimeStamp(url), TimeSpan.FromSeconds(timeout));

    static string UrlWithTimeStamp(string url) => $"{url}{(url.Contains('?') ? '&' : '?')}time_stamp={CommonTool.DataTimeToUnixNow()}";
}
