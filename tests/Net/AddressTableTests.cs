using System.Net;
using System.Text;
using Mochuan.Client.Net;
using Mochuan.Runtime;

namespace Mochuan.Tests.Net;

public sealed class AddressTableTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("addresses").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Sound_entries_of_the_service_count_at_once_and_at_the_next_start()
    {
        using var web = new HttpListener();
        var address = $"http://127.0.0.1:{FreePort()}";
        web.Prefixes.Add(address + "/");
        web.Start();
        File.WriteAllText(Path.Combine(folder, "settings.json"), $$"""{"servers": "{{address}}"}""");
        var answering = Answer(web, """
            [{"ServerType": 1, "IP": "evil.example/path", "Port": 1},
             {"ServerType": 1, "IP": "gateway.example", "Port": 0},
             {"ServerType": 1, "IP": "gateway.example", "Port": 30009, "Area": 86},
             {"ServerType": 4, "IP": "http://web.example", "Port": 443},
             {"ServerType": 9, "IP": "other.example", "Port": 1}]
            """);

        using var world = NewWorld();
        using (world.Enter())
        {
            var fetching = DynamicIPConfigManger.Inst.PullAndSaveServerConfig();
            SpinWait.SpinUntil(() => { world.Step(); return fetching.IsCompleted; }, TimeSpan.FromSeconds(10));
        }
        Assert.True(answering.IsCompletedSuccessfully);
        AssertTable(world);

        using var nextStart = NewWorld();
        AssertTable(nextStart);

        void AssertTable(World client)
        {
            using var scope = client.Enter();
            var table = DynamicIPConfigManger.Inst;
            Assert.Equal(new DynamicIPConfig(ServiceType.QGW_IP, "gateway.example", 30009), table.GetIPConfigByType(ServiceType.QGW_IP));
            Assert.Equal(new DynamicIPConfig(ServiceType.OLD_CHAT_IP, "127.0.0.1", 8010), table.GetIPConfigByType(ServiceType.OLD_CHAT_IP));
            Assert.Equal(address, table.GetHttpHeader());
        }
    }

    World NewWorld() => new(new Folders(folder, folder, _ => null));

    static async Task Answer(HttpListener web, string list)
    {
        var request = await web.GetContextAsync();
        var packed = Convert.ToBase64String(Encoding.UTF8.GetBytes(list));
        request.Response.Close(Encoding.UTF8.GetBytes($$"""{"op_code": 0, "common_info": "{{packed}}"}"""), willBlock: true);
    }

    static int FreePort()
    {
        using var listener = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
