using System.Net;
using System.Net.Sockets;

namespace Mochuan.Tests.Web;

/// <summary>Answers web requests as the test says, and remembers them. An answer of null is the status 404.</summary>
sealed class WebServer : IDisposable
{
    readonly HttpListener listener = new();

    public WebServer()
    {
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}";
        }
        listener.Prefixes.Add(Address + "/");
        listener.Start();
        Task.Run(Serve);
    }

    public string Address { get; }

    public List<string> Requests { get; } = [];

    public Func<string, byte[]?> Answer { get; set; } = _ => null;

    public void Dispose() => listener.Close();

    async Task Serve()
    {
        while (listener.IsListening)
        {
            HttpListenerContext call;
            try
            {
                call = await listener.GetContextAsync();
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
            using var reader = new StreamReader(call.Request.InputStream);
            var request = $"{call.Request.HttpMethod} {call.Request.RawUrl} {await reader.ReadToEndAsync()}".TrimEnd();
            lock (Requests)
                Requests.Add(request);
            var body = Answer(call.Request.RawUrl!);
            call.Response.StatusCode = body is null ? 404 : 200;
            call.Response.Close(body ?? "<p>nothing</p>"u8.ToArray(), willBlock: true);
        }
    }
}
