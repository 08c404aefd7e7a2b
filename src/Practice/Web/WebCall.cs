using System.Globalization;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Mochuan.Practice.Web;

/// <summary>The values that came with a web request, whether in its address or as a JSON object.</summary>
public sealed class WebCall
{
    readonly Dictionary<string, string> values = new(StringComparer.Ordinal);

    public string Text(string name) => values.GetValueOrDefault(name, "");

    public long Number(string name) =>
        long.TryParse(Text(name), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public Reader Reader => new(Number("language"));

    public static async Task<WebCall> Read(HttpRequest request)
    {
        var call = new WebCall();
        foreach (var (name, value) in request.Query)
            call.values[name] = value.ToString();
        if (!HttpMethods.IsPost(request.Method))
            return call;
        using var body = await JsonDocument.ParseAsync(request.Body, default, request.HttpContext.RequestAborted);
        if (body.RootElement.ValueKind == JsonValueKind.Object)
            foreach (var member in body.RootElement.EnumerateObject())
                call.values[member.Name] = member.Value.ToString();
        return call;
    }
}
