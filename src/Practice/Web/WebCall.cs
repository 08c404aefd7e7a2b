using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Mochuan.Practice.Web;

/// <summary>The values that came with a web request: in its address, as a JSON object or as a form.</summary>
public sealed class WebCall(string path)
{
    readonly Dictionary<string, string> values = new(StringComparer.Ordinal);
    readonly Dictionary<string, WebCall> objects = new(StringComparer.Ordinal);
    readonly Dictionary<string, byte[]> files = new(StringComparer.Ordinal);

    public string Path { get; } = path;

    public UserLanguage Language => new(Number("language"));

    /// <summary>Empty for a missing value; an object or a list comes as its JSON text.</summary>
    public string Text(string name) => values.GetValueOrDefault(name, "");

    public long Number(string name) =>
        long.TryParse(Text(name), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>The values of an object inside the JSON body; none when it is missing.</summary>
    public WebCall Object(string name) => objects.GetValueOrDefault(name) ?? new WebCall(Path);

    /// <summary>An uploaded file of a form; null when it is missing.</summary>
    public byte[]? File(string name) => files.GetValueOrDefault(name);

    /// <summary>Null when the body cannot be read.</summary>
    internal static async Task<WebCall?> Read(HttpRequest request)
    {
        var call = new WebCall(request.Path.Value ?? "");
        foreach (var (name, value) in request.Query)
            call.values[name] = value[0] ?? "";
        if (!HttpMethods.IsPost(request.Method) || request.ContentLength == 0)
            return call;
        try
        {
            if (request.HasFormContentType)
            {
                call.Add(await request.ReadFormAsync());
                return call;
            }
            using var body = await JsonDocument.ParseAsync(request.Body, default, request.HttpContext.RequestAborted);
            call.Add(body.RootElement);
            return call;
        }
        // Half a surrogate pair is valid JSON but no text: reading it is an invalid operation.
        catch (Exception error) when (error is JsonException or InvalidOperationException or InvalidDataException or IOException)
        {
            return null;
        }
    }

    void Add(JsonElement json)
    {
        if (json.ValueKind != JsonValueKind.Object)
            return;
        foreach (var member in json.EnumerateObject())
        {
            values[member.Name] = member.Value.ToString();
            if (member.Value.ValueKind == JsonValueKind.Object)
                (objects[member.Name] = new WebCall(Path)).Add(member.Value);
        }
    }

    void Add(IFormCollection form)
    {
        foreach (var (name, value) in form)
            values[name] = value[0] ?? "";
        foreach (var file in form.Files)
        {
            var content = new MemoryStream();
            file.CopyTo(content);
            files[file.Name] = content.ToArray();
        }
    }
}
