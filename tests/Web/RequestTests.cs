/*
 * Tests the client's web layer from the bottom up: how HttpRequest writes its fields, how
 * WebClient tells failures apart, how JsonFields reads replies, and how a player lookup ends as a
 * message on the bus. Each test has its own TestWorld and WebServer; the server's Answer decides
 * the reply and its Requests show what was really sent. WebClient.Inst is shared, so a test that
 * changes its clock has to put it back.
 */
using System.Text;

namespace Mochuan.Tests.Web;

public sealed class RequestTests : IDisposable
{
    readonly TestWorld client = new();
    readonly WebServer server = new();

    public void Dispose()
    {
        server.Dispose();
        client.Dispose();
    }

    [Fact]
    public void Requests_are_written_as_the_service_reads_them()
    {
        // Null becomes a 404, which Ask returns as an empty string for /gone.
        server.Answer = path => path.StartsWith("/there", StringComparison.Ordinal) ? "好"u8.ToArray() : null;
        var fields = new Dictionary<string, object?>
        {
            ["a"] = "x y/\"é\n",
            ["n"] = -1,
            ["f"] = 0.5,
            ["t"] = true,
            ["none"] = null,
            ["list"] = new object?[] { 1, "b" },
            ["map"] = new Dictionary<string, object?> { ["k"] = 2L },
        };
        string Ask(HttpRequest.RequestType type, string path, Dictionary<string, object?>? with = null) =>
            client.Wait(HttpRequest.Request(type, server.Address + path, with));

        Assert.Equal("好", Ask(HttpRequest.RequestType.Get, "/there", new() { ["a"] = "x y", ["b"] = "1/2", ["c"] = "é@" }));
        Assert.Equal("好", Ask(HttpRequest.RequestType.Post, "/there", fields));
        Assert.Equal("好", Ask(HttpRequest.RequestType.PostJson, "/there"));
        Assert.Equal("", Ask(HttpRequest.RequestType.Get, "/gone"));
        // Get puts the fields into the query, with a space as + and other bytes as lower-case hex;
        // Post writes them as JSON, in which é is escaped but the slash is not. Without fields
        // PostJson sends the word null. The server trims the end of each entry, so a GET without a
        // body stops after its path.
        Assert.Equal(
        [
            "GET /there?a=x+y&b=1%2f2&c=%c3%a9%40",
            """POST /there {"a":"x y/\"\u00e9\n","n":-1,"f":0.5,"t":true,"none":null,"list":[1,"b"],"map":{"k":2}}""",
            "POST /there null",
            "GET /gone",
        ], server.Requests);
    }

    [Fact]
    public void No_connection_is_another_failure_than_an_error_status()
    {
        // An error status still counts as connected, so a caller can tell a refusal from a dead
        // line.
        var gone = client.Wait(WebClient.Inst.Get(server.Address + "/gone"));
        Assert.Equal((true, false, 404), (gone.IsConnected, gone.IsSuccess, gone.Status));
        // Nobody listens on the first port.
        Assert.False(client.Wait(WebClient.Inst.Get("http://127.0.0.1:1/gone")).IsConnected);
        // A scheme other than the web's yields no reply instead of the contents of a local file.
        Assert.False(client.Wait(WebClient.Inst.Get("file:///etc/passwd")).IsConnected);
    }

    [Fact]
    public void A_proxy_gets_what_goes_elsewhere_and_nothing_that_stays_on_this_machine()
    {
        // Other tests run meanwhile, and must not get this proxy.
        var systems = HttpClient.DefaultProxy;
        // The default proxy belongs to the whole process, so it is swapped just while the
        // WebClient is constructed and put back before any request goes out.
        HttpClient.DefaultProxy = new System.Net.WebProxy(server.Address);
        using var web = new WebClient();
        HttpClient.DefaultProxy = systems;
        foreach (var host in new[] { "127.0.0.1:1", "localhost:1", "[::1]:1", "go.example" })
            client.Wait(web.Get($"http://{host}/login"));
        // A proxy is sent the full address, hence the host in the request line. The three loopback
        // names went straight to port 1, where nothing answers.
        Assert.Equal(["GET http://go.example/login"], server.Requests);
    }

    [Theory]
    [InlineData("gzip")]
    [InlineData("deflate")]
    [InlineData("br")]
    public void An_answer_that_cannot_be_unpacked_is_none(string packing)
    {
        (server.Answer, server.Packing) = (_ => "<html>"u8.ToArray(), packing);
        // The body is plain text under a header that claims a packing, so unpacking fails and the
        // reply counts as not connected, even though the status was 200.
        Assert.False(client.Wait(WebClient.Inst.Get(server.Address)).IsConnected);
    }

    [Theory]
    [InlineData(5, false, true)]
    [InlineData(4, false, false)]
    [InlineData(5, true, true)]
    [InlineData(4, true, false)]
    public void An_answer_above_the_limit_is_none(int mostBytes, bool isFollowed, bool arrives)
    {
        // These are five bytes: a limit of 5 lets them through and 4 does not. Progress is told
        // once, as 1.0, and not at all for an answer that is refused.
        server.Answer = _ => "stone"u8.ToArray();
        var shares = new List<double>();
        var reply = client.Wait(WebClient.Inst.Send(HttpMethod.Get, server.Address, null, mostBytes: mostBytes, progress: isFollowed ? shares.Add : null));
        Assert.Equal(arrives, reply.IsSuccess);
        Assert.Equal(isFollowed && arrives ? [1.0] : [], shares);
    }

    [Fact]
    public void A_slow_answer_is_told_from_a_wrong_one()
    {
        // Holds the server's answer back until goOn is set. The server answers in turn under a
        // lock, so the second Post could not be served before that.
        using var goOn = new ManualResetEventSlim();
        server.Answer = _ =>
        {
            goOn.Wait();
            return null;
        };
        // The limit of 50 can run out just on a moving clock. Running out gives null, whereas the
        // 404 of the second Post gives an empty string.
        WebClient.Inst.Clock = TimeProvider.System;
        Assert.Null(client.Wait(ET.Client.HttpClientHelper.Post(server.Address, "x", 50)));
        goOn.Set();
        WebClient.Inst.Clock = Waiting.StoppedClock;
        Assert.Equal("", client.Wait(ET.Client.HttpClientHelper.Post(server.Address, "x", 20_000)));
    }

    /// <summary>
    /// A number that does not fit its type reads as 0 and does not wrap: 3000000000 is above the
    /// largest int, and -1 is no uint. Text is trimmed before it is read as a number, but returned
    /// with its spaces. A fraction such as 12.5 is 0 as a number and keeps its text, while half a
    /// surrogate pair gives empty text.
    /// </summary>
    [Theory]
    //  value              int      uint         long         text
    [InlineData("3000000000", 0, 3000000000, 3000000000, "3000000000")]
    [InlineData("-1", -1, 0, -1, "-1")]
    [InlineData("\" +12 \"", 12, 12, 12, " +12 ")]
    [InlineData("3.0", 3, 3, 3, "3")]
    [InlineData("12.5", 0, 0, 0, "12.5")]
    [InlineData("true", 0, 0, 0, "True")]
    [InlineData("null", 0, 0, 0, "")]
    [InlineData("\"\\ud83d\"", 0, 0, 0, "")]
    [InlineData("[1]", 0, 0, 0, "")]
    public void Fields_of_a_reply_never_fail(string value, int number, uint unsigned, long large, string text)
    {
        var reply = JsonFields.ReadJson($$"""{"a":{{value}}}""");
        Assert.Equal((number, unsigned, large, text),
            (reply.GetJsonInt("a"), reply.GetJsonUint("a"), reply.GetJsonLong("a"), reply.GetJsonString("a")));
        foreach (var nothing in new[] { "", "[1]", "<html>", null })
            Assert.Equal((0, ""), (JsonFields.ReadJson(nothing).GetJsonInt("a"), JsonFields.ReadJson(nothing).GetJsonString("a")));
    }

    /// <summary>
    /// A uid of 0 makes the lookup go by name. In the second row 1101x0 becomes ++-+-, as 1 is +, 0
    /// is - and the x is dropped; the grade comes from dan. A missing mark reads as -1, and an
    /// unreadable reply sends no message.
    /// </summary>
    [Theory]
    [InlineData(7, "", "/user/getinfo/uid/7", """{"uid":7,"nickname":"听雨","grade":3,"last_perf":"+-"}""", "听雨 3 +- -1")]
    [InlineData(0, "围棋", "/user/getinfo/nickname/%e5%9b%b4%e6%a3%8b",
        """{"uid":7,"clienttype":1,"nickname":"x","username":"围棋","dan":20,"danrecentroundinfo":"1101x0","mark":0}""", "围棋 20 ++-+- 0")]
    [InlineData(8, "", "/user/getinfo/uid/8", "<html>", null)]
    public void A_player_who_is_looked_up_comes_on_the_bus(long uid, string name, string path, string reply, string? expected)
    {
        // The address has to be in the settings before Restart, since a client that has read them
        // already would not notice it.
        server.SetAsService(client.Folder);
        client.Restart();
        server.Answer = _ => Encoding.UTF8.GetBytes(reply);
        string? heard = null;
        Msgs.Inst.Register(VSDKMessageEvnet.OnVSDKCGIQeruyChessPlayerInfo,
            (MsgCGIChessPlayerInfo player) => { heard = $"{player.nickname} {player.grade} {player.last_perf} {player.mark}"; });
        client.Wait(CGIMaker.WWWFetchPCPlayerInfo(uid, name));
        Assert.Equal(($"GET {path}", expected), (server.Requests.Single(), heard));
    }
}
