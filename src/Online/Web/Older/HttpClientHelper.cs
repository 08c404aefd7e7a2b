namespace ET.Client;

/// <summary>Web requests with a time limit, for code that awaits. Null means that a GET failed or that a POST ran out of time.</summary>
public static class HttpClientHelper
{
    public static async Task<string?> Get(string link, float timeoutMilliseconds)
    {
        var reply = await WebClient.Inst.Get(link, TimeSpan.FromMilliseconds(timeoutMilliseconds));
        return reply.IsSuccess ? reply.Text : null;
    }

    public static async Task<string?> Post(string link, string content, float timeoutMilliseconds)
    {
        using var body = new StringContent(content, Encoding.UTF8, "text/plain");
        var reply = await WebClient.Inst.Send(HttpMethod.Post, link, body, TimeSpan.FromMilliseconds(timeoutMilliseconds));
        return reply.IsTimeout ? null : reply.Text;
    }
}
