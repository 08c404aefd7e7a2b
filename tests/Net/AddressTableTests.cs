using System.Net;
using System.Net.Sockets;
using System.Text;
using Mochuan.Client.Net;

namespace Mochuan.Tests.Net;

public sealed class AddressTableTests
{
    [Fact]
    public void Sound_entries_of_the_service_count_at_once_and_at_the_next_start()
    {
        using var web = new HttpListener();
        var address = $"http://127.0.0.1:{FreePort()}";
        web.Prefixes.Add(address + "/");
        web.Start();
        _ = Answer(web, """
            [{"ServerType": 1, "IP": "evil.example/path", "Port": 1},
             {"ServerType": 1, "IP": "gateway.example", "Port": 0},
             {"ServerType": 1, "IP": "gateway.example", "Port": 30009, "Area": 86},
             {"ServerType": 4, "IP": "http://web.example", "Port": 443},
             {"ServerType": 9, "IP": "other.example", "Port": 1}]
            """);

        using var client = new TestWorld();
        File.WriteAllText(Path.Combine(client.Folder, "settings.json"), $$"""{"servers": "{{address}}"}""");
        client.Restart();
        client.Wait(DynamicIPConfigManger.Inst.PullAndSaveServerConfig());
        AssertTable();
        client.Restart();
        AssertTable();

        void AssertTable()
        {
            var table = DynamicIPConfigManger.Inst;
            Assert.Equal(new DynamicIPConfig(ServiceType.QGW_IP, "gateway.example", 30009), table.GetIPConfigByType(ServiceType.QGW_IP));
            Assert.Equal(new DynamicIPConfig(ServiceType.OLD_CHAT_IP, "127.0.0.1", 8010), table.GetIPConfigByType(ServiceType.OLD_CHAT_IP));
            Assert.Equal(address, table.GetHttpHeader());
        }
    }

    static async Task Answer(HttpListener web, string list)
    {
        var request = await web.GetContextAsync();
        var packed = Convert.ToBase64String(Encoding.UTF8.GetBytes(list));
        request.Response.Close(Encoding.UTF8.GetBytes($$"""{"op_code": 0, "common_info": "{{packed}}"}"""), willBlock: true);
    }

    static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
