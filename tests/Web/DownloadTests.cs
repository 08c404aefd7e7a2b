using System.Net;
using System.Net.Sockets;

namespace Mochuan.Tests.Web;

public sealed class DownloadTests : IDisposable
{
    readonly TestWorld client = new();

    public void Dispose() => client.Dispose();

    [Fact]
    public void A_file_on_its_way_is_fetched_once_and_a_failed_one_again()
    {
        using var server = new WebServer();
        var (video, gone) = (server.Address + "/video", server.Address + "/gone");
        server.Answer = path => path == "/video" ? "film"u8.ToArray() : null;

        var files = client.Wait(Task.WhenAll(new[] { video, video, gone, video }.Select(DownloadManager.Inst.Download)));
        Assert.Equal(["film"u8.ToArray(), files[0], null, files[0]], files);
        Assert.Equal(["GET /gone", "GET /video"], server.Requests.Order());

        Assert.Null(client.Wait(DownloadManager.Inst.Download(gone)));
        Assert.Equal(3, server.Requests.Count);
    }

    [Fact]
    public void Ten_downloads_run_at_once_whatever_was_dropped_before()
    {
        using var server = new SlowServer();
        var queue = new WebRequestMgr(TimeSpan.FromMinutes(1));
        var finished = new List<string>();
        void Ask(string name, int times)
        {
            for (; times > 0; times--)
                queue.AddTask(server.Address, _ => finished.Add(name));
        }

        Ask("dropped", 12);
        Expect(10);
        queue.Reset();
        Ask("new", 11);
        Expect(20);

        server.AnswerNext(10);
        client.Until(() => finished.Count == 10);
        // Whatever would start now has started when somebody else has answered.
        using var other = new WebServer();
        client.Wait(HttpRequest.Request(HttpRequest.RequestType.Get, other.Address, null));
        Expect(20);

        server.AnswerNext(1);
        Expect(21);
        Assert.Equal([.. Enumerable.Repeat("dropped", 10), "new"], finished);

        void Expect(int requests)
        {
            client.Until(() => server.Calls >= requests);
            Assert.Equal(requests, server.Calls);
        }
    }

    /// <summary>Lets everybody wait until the test has it answer, the earliest first.</summary>
    sealed class SlowServer : IDisposable
    {
        readonly TcpListener listener = new(IPAddress.Loopback, 0);
        readonly List<TcpClient> calls = [];
        int answered;

        public SlowServer()
        {
            listener.Start();
            Task.Run(async () =>
            {
                while (true)
                {
                    var call = await listener.AcceptTcpClientAsync();
                    // A socket that is closed with a request unread is reset, and the client would ask again.
                    var request = new StreamReader(call.GetStream());
                    while (await request.ReadLineAsync() is { Length: > 0 })
                        continue;
                    lock (calls)
                        calls.Add(call);
                }
            });
        }

        public string Address => $"http://{listener.LocalEndpoint}/";

        public int Calls
        {
            get
            {
                lock (calls)
                    return calls.Count;
            }
        }

        public void AnswerNext(int count)
        {
            lock (calls)
                foreach (var call in calls.GetRange(answered, count))
                    using (call)
                        call.GetStream().Write("HTTP/1.1 200 OK\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8);
            answered += count;
        }

        public void Dispose()
        {
            listener.Dispose();
            calls.ForEach(call => call.Dispose());
        }
    }
}
