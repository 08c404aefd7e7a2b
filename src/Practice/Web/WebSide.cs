using System.Net;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;

namespace Mochuan.Practice.Web;

/// <summary>Answers a web request on the service's thread; nothing means that there is no such page.</summary>
public delegate JsonNode? Page(WebCall call);

/// <summary>The service's web server: hands each request to the page of its path and answers with JSON.</summary>
public sealed class WebSide : IAsyncDisposable
{
    const int LongestBody = 1 << 20;

    readonly WebApplication app;
    readonly World world;
    readonly Dictionary<string, (string Kind, Func<WebCall, byte[]?> Write)> pages = new(StringComparer.Ordinal);

    public WebSide(World world)
    {
        this.world = world;
        // An empty builder reads neither settings files nor the environment, which could add addresses to listen on.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, 0);
            kestrel.Limits.MaxRequestBodySize = LongestBody;
        });
        app = builder.Build();
        app.Run(Answer);
    }

    /// <summary>The base address, known once the server listens.</summary>
    public string Address { get; private set; } = "";

    /// <summary>Open requests that show that a client is running, from its start to its end.</summary>
    public int Visitors => visitors;

    int visitors;

    public void Add(string path, Page page) =>
        pages.Add(path, ("application/json; charset=utf-8", call => Bytes(page(call)?.ToJsonString())));

    public void AddHtml(string path, Func<WebCall, string?> page) =>
        pages.Add(path, ("text/html; charset=utf-8", call => Bytes(page(call))));

    public void AddPicture(string path, Func<WebCall, byte[]?> page) => pages.Add(path, ("image/png", page));

    static byte[]? Bytes(string? text) => text is null ? null : Encoding.UTF8.GetBytes(text);

    public async Task Start()
    {
        await app.StartAsync();
        Address = app.Urls.First();
    }

    async Task Answer(HttpContext context)
    {
        var path = context.Request.Path.Value ?? "";
        if (path == PracticeAddress.StayPath)
        {
            await Stay(context);
            return;
        }
        if (!pages.TryGetValue(path.TrimEnd('/'), out var page))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        WebCall call;
        try
        {
            call = await WebCall.Read(context.Request);
        }
        catch (JsonException)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        var answer = new TaskCompletionSource<byte[]?>(TaskCreationOptions.RunContinuationsAsynchronously);
        world.Post(() =>
        {
            try
            {
                answer.SetResult(page.Write(call));
            }
            catch (Exception error)
            {
                ConsoleLog.Write(LogKind.Exception, $"{path}: {error}");
                answer.SetException(error);
            }
        });
        if (await answer.Task is { } content)
        {
            context.Response.ContentType = page.Kind;
            await context.Response.Body.WriteAsync(content);
        }
        else
            context.Response.StatusCode = StatusCodes.Status404NotFound;
    }

    /// <summary>Holds the request open until the client goes, however it goes.</summary>
    async Task Stay(HttpContext context)
    {
        Interlocked.Increment(ref visitors);
        try
        {
            await context.Response.Body.FlushAsync();
            await Task.Delay(Timeout.Infinite, context.RequestAborted);
        }
        catch (OperationCanceledException)
        {
        }
        finally
        {
            Interlocked.Decrement(ref visitors);
        }
    }

    public async ValueTask DisposeAsync()
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1));
        await app.StopAsync(patience.Token);
        await app.DisposeAsync();
    }
}
