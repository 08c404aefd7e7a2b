using ET.Client;

namespace Mochuan.Online.Web;

public static partial class HttpRequest
{
    /// <summary>A request with a short time limit; failures are those of <see cref="HttpClientHelper"/>.</summary>
    public static Task<string?> AsyncRequest(RequestType type, string url, IReadOnlyDictionary<string, object?>? param) =>
        type == RequestType.Get ? HttpClientHelper.Get(url + WireText.Query(param), 2000) : HttpClientHelper.Post(url, WireText.Json(param), 2500);
}
