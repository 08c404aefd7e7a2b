using System.Text;
using Mochuan.Tests.Web;

namespace Mochuan.Tests.Net;

public sealed class AddressTableTests
{
    [Fact]
    public void Sound_entries_of_the_first_readable_list_count_at_once_and_at_the_next_start()
    {
        using var web = new WebServer();
        using var fallback = new WebServer();
        web.Answer = _ => Packed("no list");
        fallback.Answer = _ => Packed("""
            [{"ServerType": 1, "IP": "evil.example/path", "Port": 1},
             {"ServerType": 1, "IP": "gateway.example", "Port": 0},
             {"ServerType": 1, "IP": "gateway.example", "Port": 65536},
             {"ServerType": 1, "IP": "gateway.example", "Port": 30009, "Area": 86},
             {"ServerType": 4, "IP": "http://web.example", "Port": 443},
             {"ServerType": 4, "IP": "http://localhost", "Port": 443},
             {"ServerType": 9, "IP": "other.example", "Port": 1}]
            """);

        using var client = new TestWorld();
        File.WriteAllText(Path.Combine(client.Folder, "settings.json"), $$"""{"servers": {"main": "{{web.Address}}", "configuration": "{{fallback.Address}}"} }""");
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
            Assert.Equal(web.Address, table.GetHttpHeader());
        }
    }

    static byte[] Packed(string list) =>
        Encoding.UTF8.GetBytes($$"""{"op_code": 0, "common_info": "{{Convert.ToBase64String(Encoding.UTF8.GetBytes(list))}}"}""");
}
