/*
 * Listens on the loopback address and answers requests one after another. OnCreated starts
 * ServerRun, which loops over Accept, builds a reply with OnGet or OnPost, and hands it to Send. A
 * null reply stands for a bad request and becomes status 400. Errors of the connection are turned
 * into null or false where they occur, so that one lost caller does not end the loop; closing the
 * listener does.
 */
using System.Net;

namespace Mochuan.Client.Features.Lad;

/// <summary>
/// A tool for developers, on this machine only: a POST of a Base64 SGF text is answered with its Base64 thumbnail, a GET with a file.
/// </summary>
public sealed class MartixBoardCaputureServer(int port, string root, MatrixBoardCaptureServerService service) : Component
{
    const int LargestBody = 256 << 10;

    static readonly TimeSpan TimeLimit = TimeSpan.FromSeconds(5);

    readonly HttpListener listener = new();
    readonly MatrixBoardHelper thumbnails = new();
    readonly CaptureFolder folder = new(root);

    protected override void OnCreated()
    {
        try
        {
            listener.Prefixes.Add($"http://127.0.0.1:{port}/");
            listener.Start();
            ServerRun();
        }
        catch (HttpListenerException error)
        {
            Log.Error($"The capture server did not start: {error.Message}");
        }
    }

    /// <summary>
    /// A pending GetContextAsync then fails with an error that Accept turns into null, which ends
    /// the loop.
    /// </summary>
    protected override void OnDestroyed() => listener.Close();

    /// <summary>One request at a time; the drawing happens on the loop.</summary>
    async void ServerRun()
    {
        while (await Accept().For(this) is { } call)
        {
            // A GET reads its file on a pool thread, while a POST is drawn here after its body has
            // come in. Other methods get null, hence 400.
            var reply = call.Request.HttpMethod.ToUpperInvariant() switch
            {
                "GET" => await Task.Run(() => OnGet(call.Request)).For(this),
                "POST" => OnPost(await ReadSgf(call.Request).For(this)),
                _ => null,
            };
            await Send(call.Response, reply).For(this);
        }
    }

    async Task<HttpListenerContext?> Accept()
    {
        try
        {
            return await listener.GetContextAsync();
        }
        catch (Exception error) when (IsLineError(error))
        {
            return null;
        }
    }

    (int, string, byte[])? OnGet(HttpListenerRequest request)
    {
        try
        {
            // The query is cut off before unescaping, so an encoded question mark stays in the
            // name: "/a%3Fb.txt?x=1" asks for "/a?b.txt".
            return folder.Get(Uri.UnescapeDataString((request.RawUrl ?? "").Split('?')[0]));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    (int, string, byte[])? OnPost(string? sgf)
    {
        if (sgf is null)
            return null;
        // The text is recorded before it is drawn, so the service also keeps texts that yield no
        // picture.
        service.AddSgfToList(sgf);
        return thumbnails.Thumbnail(sgf) is { } png ? (200, CaptureFolder.Html, Encoding.ASCII.GetBytes(Convert.ToBase64String(png))) : null;
    }

    static async Task<string?> ReadSgf(HttpListenerRequest request)
    {
        // An unknown length is reported as -1 and is refused here as well. The limit counts Base64
        // characters: 262144 of them carry at most 196608 bytes of text.
        if (request.ContentLength64 is < 1 or > LargestBody)
            return null;
        try
        {
            var body = new byte[request.ContentLength64];
            // A body shorter than announced throws EndOfStreamException, which is an IOException,
            // and a slow one TimeoutException; both count as line errors below.
            await request.InputStream.ReadExactlyAsync(body).AsTask().WaitAsync(TimeLimit);
            return Encoding.UTF8.GetString(Convert.FromBase64String(Encoding.ASCII.GetString(body)));
        }
        catch (Exception error) when (error is FormatException || IsLineError(error))
        {
            return null;
        }
    }

    /// <summary>A request without a reply is a bad one. False when the caller has gone.</summary>
    static async Task<bool> Send(HttpListenerResponse response, (int Status, string ContentType, byte[] Body)? reply)
    {
        try
        {
            // Status and headers have to be set before the first write, which sends them.
            var (status, type, body) = reply ?? (400, CaptureFolder.Html, []);
            (response.StatusCode, response.ContentType, response.ContentLength64, response.KeepAlive) = (status, type, body.Length, false);
            await response.OutputStream.WriteAsync(body).AsTask().WaitAsync(TimeLimit);
            response.Close();
            return true;
        }
        catch (Exception error) when (IsLineError(error))
        {
            response.Abort();
            return false;
        }
    }

    static bool IsLineError(Exception error) => error is HttpListenerException or IOException or ObjectDisposedException or TimeoutException;
}
