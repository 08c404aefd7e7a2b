using System.Text;
using Mochuan.Client.Features.Tasks;
using Mochuan.Tests.Ui;
using Mochuan.Tests.Web;

namespace Mochuan.Tests.Features.Tasks;

public sealed class PushKitTests : IDisposable
{
    readonly WebServer web = new() { Answer = _ => Encoding.UTF8.GetBytes("""{ "result": 0 }""") };
    readonly RecordingHost host = new();
    readonly TestClient client;

    public PushKitTests()
    {
        var folder = TestFolders.New();
        web.SetAsService(folder);
        client = new TestClient(folder, folder);
        client.In(() => NativeUtilsWrapper.Inst.Host = host);
    }

    public void Dispose()
    {
        client.Dispose();
        web.Dispose();
    }

    [AvaloniaFact]
    public void The_kit_gets_alias_and_tags_and_the_service_hears_of_its_id_and_of_opened_notifications()
    {
        client.In(() =>
        {
            JPushPlugin.Inst.Init("u7", ["dan", "live"]);
            HostCallbacks.Receive("OnGetRegistrationId", "id-1");
            HostCallbacks.Receive("OnOpenNotification", "no JSON");
            HostCallbacks.Receive("OnOpenNotification", """{ "msgId": "m", "extras": { "messageid": "2", "push_uuid": "opened" } }""");
            JPushPlugin.HandleIntent("""{ "intentkey": "JMessageExtra", "intentvalue": "{ \"n_extras\": { \"push_uuid\": \"launched\" } }" }""");
        });
        client.Until(() => HasReported("id-1") && HasReported("opened") && HasReported("launched"));
        Assert.Equal(["setAlias 0 u7", "setTags 1 dan live"], host.Calls.Where(call => call.StartsWith("set")));
        Assert.Equal(2, web.Requests.Count(request => request.Contains("ClientPushClickReport")));

        bool HasReported(string text) => web.Requests.Any(request => request.Contains(text));
    }

    [AvaloniaFact]
    public void The_status_of_the_permission_decides_whether_the_user_is_asked()
    {
        (string Status, bool IsAllowed, string Call)[] cases =
        [
            ("3", true, "CheckNotificationPremissionIOS"),
            ("-1", false, "CheckNotificationPremissionIOS"),
            ("1", true, "OpenAppSettings"),
            ("0", false, "RequestNotificationPermission"),
        ];
        foreach (var (status, isAllowed, call) in cases)
        {
            bool? answer = null;
            var answered = 0;
            host.Calls.Clear();
            client.In(() => JPushPlugin.Inst.OpenNotificationPermissionIOS(allowed => answer = allowed));
            client.Until(() =>
            {
                for (; answered < host.Calls.Count(asked => asked == "CheckNotificationPremissionIOS"); answered++)
                    client.In(() => HostCallbacks.Receive("OnCheckNotificationPremissionIOS", status));
                return answer is not null;
            });
            Assert.Equal(isAllowed, answer);
            Assert.Contains(call, host.Calls);
        }
    }
}
