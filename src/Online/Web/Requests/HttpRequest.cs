using System.Net.Http.Headers;
using System.Text.Json;

namespace Mochuan.Online.Web;

/// <summary>The common way to call a web service: the reply's text comes back on the world's thread.</summary>
public static partial class HttpRequest
{
    const double SecondsBetweenTries = 2;

    public enum RequestType
    {
        Get,
        PostJson,
        Post,
    }

    /// <summary>Gives the reply's text to this call. A text that is no JSON is no answer. Once the owner has gone, the waiting code never runs.</summary>
    public static Question<string> Ask(Component owner, RequestType type, string url, IReadOnlyDictionary<string, object?>? param = null)
    {
        return new(Answer().For(owner));

        async Task<Answer<string>> Answer()
        {
            for (var tries = RepeatedRequests.TriesFor(url); tries > 0; tries--)
            {
                var text = await Request(type, url, param);
                if (JsonFields.ReadJson(text) is { ValueKind: JsonValueKind.Object } reply)
                    return new(text, reply.GetJsonResult() ?? 0);
                if (JsonFields.ReadJsonList(text) is not null)
                    return new(text, 0);
                if (tries > 1)
                    await Pause();
            }
            return default;
        }
    }

    /// <summary>A request without an owner, for reports and for tasks whose callers name one. Empty when the request failed.</summary>
    /// <param name="type">GET with the fields in the address, or POST with the fields as a JSON body.</param>
    /// <param name="url">For GET with fields, an address without a query of its own.</param>
    /// <param name="param">In the order in which they are sent.</param>
    /// <param name="timeout">For the whole answer, where that of most requests is too long.</param>
    public static async Task<string> Request(RequestType type, string url, IReadOnlyDictionary<string, object?>? param, TimeSpan? timeout = null)
    {
        Log.Info($"SynRequest url: {WebClient.WithoutQuery(url)}");
        var isGet = type == RequestType.Get;
        using var body = new ByteArrayContent(isGet ? [] : Encoding.UTF8.GetBytes(WireText.Json(param)));
        body.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        var reply = isGet
            ? await WebClient.Inst.Send(HttpMethod.Get, url + WireText.Query(param), body, timeout)
            : await WebClient.Inst.Send(HttpMethod.Post, url, body, timeout);
        return reply.Text;
    }

    static Awaited<bool> Pause()
    {
        var pause = new Awaited<bool>();
        World.Current.Root.Delay(SecondsBetweenTries, () => pause.Complete(true));
        return pause;
    }
}
