using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Mochuan.Tests.Web;

/// <summary>Answers web requests in turn as the test says, and remembers them. An answer of null is the status 404.</summary>
sealed class WebServer : IDisposable
{
    readonly WebApplication app;
    readonly Lock turn = new();

    public WebServer()
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        app = builder.Build();
        app.Run(Serve);
        // On its own thread the test would wait for itself.
        Task.Run(() => app.StartAsync()).Wait();
        Address = app.Urls.Single();
    }

    public string Address { get; }

    public IReadOnlyList<string> Requests { get; private set; } = [];

    public Func<string, byte[]?> Answer { get; set; } = _ => null;

    /// <summary>What the answers claim to be packed with.</summary>
    public string? Packing { get; set; }

    /// <summary>Whether a request for the rest of a file gets only that.</summary>
    public bool HonoursRanges { get; set; }

    /// <summary>Makes this the service of the client with this profile, unless it has read its settings already.</summary>
    public void SetAsService(string profile) =>
        File.WriteAllText(Path.Combine(profile, "settings.json"), $$"""{ "servers": "{{Address}}" }""");

    public void Dispose() => Task.Run(() => app.DisposeAsync().AsTask()).Wait();

    async Task Serve(HttpContext call)
    {
        var target = call.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget;
        using var reader = new StreamReader(call.Request.Body);
        var request = $"{call.Request.Method} {target} {await reader.ReadToEndAsync()}".TrimEnd();
        byte[]? body;
        lock (turn)
        {
            Requests = [.. Requests, request];
            body = Answer(target);
        }
        call.Response.StatusCode = body is null ? 404 : 200;
        if (HonoursRanges && body is not null && call.Request.GetTypedHeaders().Range?.Ranges.Single().From is { } from)
            (call.Response.StatusCode, body) = (206, body[(int)from..]);
        call.Response.Headers.ContentEncoding = Packing;
        call.Response.ContentLength = body?.Length;
        await call.Response.Body.WriteAsync(body ?? "<p>nothing</p>"u8.ToArray());
    }
}
