using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;
using Mochuan.Client.App;
using Mochuan.Client.Ui;
using Mochuan.Client.Web;
using Mochuan.Tests.Ui;
using static Mochuan.Client.Web.ImageTypeHelper;

namespace Mochuan.Tests.Web;

public sealed class OlderWebTests : IDisposable
{
    readonly TestWorld client = new();
    readonly WebServer server = new();

    public void Dispose()
    {
        client.Dispose();
        server.Dispose();
    }

    [Theory]
    [InlineData("\u00ff\u00d812345", ImageType.Null)]
    [InlineData("\u00ff\u00d8123456", ImageType.Jpg)]
    [InlineData("\u0089PNG\r\n\u001a\n", ImageType.Png)]
    [InlineData("GIF87a..", ImageType.Gif)]
    [InlineData("GIF88a..", ImageType.Null)]
    [InlineData("BM......", ImageType.Bmp)]
    public void A_picture_is_known_by_its_first_bytes(string start, ImageType type) => Assert.Equal(type, GetImageType(Encoding.Latin1.GetBytes(start)));

    [Fact]
    public void The_device_has_an_address_of_the_family_asked_for() =>
        Assert.Equal(AddressFamily.InterNetwork, IPAddress.Parse(IPManager.GetIP(IPManager.ADDRESSFAM.IPv4)!).AddressFamily);

    [Fact]
    public void The_cache_fetches_an_address_once_and_lets_the_fifth_wait()
    {
        var keys = new List<string>();
        server.Answer = path => path == "/0" ? null : "text"u8.ToArray();
        void Ask(int page, string key) => HttpTool.Inst.Download($"{server.Address}/{page}", key, result => keys.Add($"{page}{result.hashKey}{key}"));

        foreach (var (page, key) in new[] { (0, "a"), (1, "b"), (1, "c"), (2, "d"), (3, "e"), (4, "f"), (5, "g") })
            Ask(page, key);
        HttpTool.Inst.RemoveHandle(server.Address + "/4");
        client.Until(() => keys.Count == 5 && server.Requests.Count == 5);
        Ask(1, "h");

        Assert.Equal(["1bb", "1bc", "1bh", "2dd", "3ee", "5gg"], keys.Order());
        Assert.DoesNotContain("GET /4", server.Requests);
    }

    [Theory]
    [InlineData("package one", true, "PACKage one")]
    [InlineData("package one", false, "package one")]
    [InlineData("the next package", true, "the next package")]
    public void A_download_goes_on_only_with_a_part_of_the_same_package(string offered, bool honoursRanges, string expected)
    {
        var (path, host) = (Path.Combine(client.Folder, "new.apk"), new RecordingHost());
        (server.HonoursRanges, NativeUtilsWrapper.Inst.Host) = (honoursRanges, host);
        server.Answer = _ => "package one"u8.ToArray();
        Assert.Equal("", Download(server.Address + "/new.apk?sign=1"));
        // Capitals tell what was kept from what came again.
        File.WriteAllText(path, "PACK");
        server.Answer = _ => Encoding.UTF8.GetBytes(offered);

        Assert.Equal("", Download(server.Address + "/new.apk?sign=2"));
        HttpDownloadHelper.Inst.Install_apk("https://example.org/");

        Assert.Equal(expected, File.ReadAllText(path));
        Assert.Equal([$"InstallApp {path}"], host.Calls);
    }

    [Fact]
    public void A_package_that_is_missing_or_not_encrypted_is_a_failure()
    {
        Assert.Equal(HttpDownloadHelper.NoSize, Download(server.Address + "/new.apk"));
        Assert.Equal(HttpDownloadHelper.BadAddress, Download("http://example.org/new.apk"));
    }

    [Fact]
    public void A_silent_server_ends_the_download()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        HttpDownloadHelper.Inst.Timeout = TimeSpan.FromMilliseconds(50);

        Assert.Equal(HttpDownloadHelper.TimedOut, Download($"http://{silent.LocalEndpoint}/new.apk"));
    }

    [Fact]
    public void A_request_record_holds_its_texts_in_buffers_that_they_must_fit()
    {
        var request = CGIMaker.GetChessHeaderUrlMake(9, 1, 2, 3, 4, new() { AccountType = 1, ClientType = 5 })!;
        var post = new VSDKMessage.BeeSupport("t", "c", "青\"山", 77, "title", "content", "", "", "", "", "", "", "");

        Assert.Equal("/cgi-bin/CommonMobileCGI/Mobile_Bexa_FetchNickUrl?uin=9&accounttype=1&clienttype=5&gameid=369&cmd=3", TextOf(request.cgi));
        Assert.Equal("""postdata={"uinlist":[{"uin":1,"account":2}, {"uin":3,"account":4}]}""", TextOf(request.pData![..request.nDataLen]));
        Assert.Equal((260, 285, 1024), (request.cmdId, request.subcmdId, request.cgi.Length));
        Assert.Equal(post.author, CGIMaker.ReadJson(TextOf(CGIMaker.beeSupport(post)!.pData!)).GetJsonString("author"));
        Assert.Null(CGIMaker.beeSupport(post with { content = new('x', 2048) }));
    }

    [Fact]
    public void Replies_are_read_and_a_missing_one_is_no_success()
    {
        var ranks = CGIMaker.PaserBestRank("""{ "result": 0, "rankinfo": [{ "picurl": "p", "accounttype": 1, "privilege": 2097792 }] }""");
        var mail = CGIMaker.PaserMsgBox("""{ "result": 0, "MsgInfo": [{ "NickName": "%e4%b8%ad" }] }""");
        var bets = CGIMaker.ParseMyBetHistoryResponse("""[{ "betamount": 10, "winamount": 5 }, { "betamount": 10, "winamount": -10 }]""");
        var judged = CGIMaker.ParerJudgeSituation(new(Encoding.ASCII.GetBytes(new string('.', 20) + "b"), 6.5f, 50, 45, 2, 1));

        Assert.True(ranks.msginfolist is [{ picurl: "p/96", vip: 2, gamecenter: 1 }]);
        Assert.Equal("中", mail.msginfolist.Single().NickName);
        Assert.Equal([15, -10], bets.Select(bet => bet.winAmount));
        Assert.Equal(('b', 2, 0.5f), (judged.result[1, 1], judged.iWinner, judged.iWinnerPoint));
        Assert.Equal(404, CGIMaker.PaserRegisterName("").result);
    }

    [Fact]
    public void The_direct_requests_answer_on_the_bus()
    {
        var heard = new List<object>();
        server.SetAsService(client.Folder);
        server.Answer = path => path.Contains("myguess2") ? "[]"u8.ToArray() : null;
        Msgs.Inst.Register(VSDKMessageEvnet.OnCGIRequestBetHistory, (string text) => heard.Add(text));
        Msgs.Inst.Register(VSDKMessageEvnet.OnVSDKFriendMailReaded, (VSDKMessage.MsgCGIRevDonner reply) => heard.Add(reply.result));

        client.Wait(CGIMaker.WWWMyBetHistoryRequest("7", 2));
        client.Wait(CGIMaker.GetRevDonnerMake(3));

        Assert.Equal(["[]", 404], heard);
        Assert.Contains(server.Requests, request => Regex.IsMatch(request, @"/uid/7,\d{10},[0-9a-f]{32}/p/2$"));
    }

    static string TextOf(byte[] buffer) => Encoding.UTF8.GetString(buffer).TrimEnd('\0');

    /// <returns>The failure's text; empty for a success.</returns>
    string Download(string address)
    {
        string? end = null;
        HttpDownloadHelper.Inst.DownloadSuccessEvent += () => end = "";
        HttpDownloadHelper.Inst.DownloadFailedEvent += text => end = text;
        HttpDownloadHelper.Inst.DownloadApkAsyn(address, client.Folder);
        client.Until(() => end is not null);
        return end!;
    }
}
