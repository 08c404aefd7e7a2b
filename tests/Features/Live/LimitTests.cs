using Mochuan.Client.Features.Live;

namespace Mochuan.Tests.Features.Live;

public sealed class LimitTests : ClientTests
{
    [AvaloniaFact]
    public void A_reference_picture_is_allowed_only_when_the_server_says_so()
    {
        var (client, allowed) = (SignIn("青山"), 0);
        client.Until(() => UserInfoData.Inst.Self.qivMoney > 0);
        Ask();
        client.Until(() => allowed == 1);

        Server.Gateway.Faults.Loses = (server, _) => server == ServerType.SVR_TYPE_LIMIT_SVR;
        Ask();
        client.Until(() => client.Shows("请求超时"));
        Assert.Equal(1, allowed);

        void Ask() => client.In(() => LimitSvrCommand.CheckReferencePicture(UserSession.Current, pay: false, () => allowed++));
    }
}
