using Mochuan.Client.Features.Tasks;
using Mochuan.Practice.Gateway;
using Mochuan.Tests.Net;
using proto.userinfo;
using user_info_panel_svr;

namespace Mochuan.Tests.Features.Home;

/// <summary>The requests that the practice service has no answer to, against servers of the test's own.</summary>
public sealed class ProfileRequestTests
{
    [Fact]
    public void Each_request_reaches_its_server_and_each_answer_the_one_who_asked()
    {
        using var service = new ServiceOnThisMachine();
        var requests = new List<string>();
        service.Gateway.Server(20043).HearOthers(new Server(20043, requests).Receive);
        service.Gateway.Server(30004).HearOthers(new Server(30004, requests).Receive);
        service.Gateway.Server(20098).HearOthers(new Server(20098, requests).Receive);
        var owner = service.Connect(7).Root;

        var signature = UserInfoPanelSvrCommand.RequestChangeSignature(owner, 7, "hi");
        var limits = UserInfoPanelSvrCommand.RequestFetchSpecialSupportCfg(owner);
        var items = UserInfoPanelSvrCommand.RequestFetchDoubleItemList(owner);
        UserInfoPanelSvrCommand.FetchHistoryVoteRoundInfoRequest();
        JPushService.FetchJPushRegistrationCfgRequest(owner);
        JPushService.JPushRegistrationReportRequest(owner, "a", "b", "c");
        var ends = UserInfoSvrService.GetAllVipInfoRequest(owner);
        service.Until(() => ends.IsCompleted);

        Assert.True(signature.Quietly().GetResult().Refusal is { result: 3, result_desc: "no" });
        Assert.Equal((2, 1), (limits.GetResult().Reply?.special_support_cfgs.Count, items.GetResult().Reply?.double_item_list.Count));
        Assert.True(ends.GetResult().Reply is { platinum_timestamp: 1, gold_timestamp: 2, study_timestamp: 3 });
        Assert.Equal(
            ["20043 1005 080712026869", "20043 1006 ", "20043 1007 ", "20043 1008 0A00", "20098 1001 ", "20098 1002 0A01611201621A0163", "30004 4008 "],
            requests);
    }

    sealed class Server(int type, List<string> requests)
    {
        public void Receive(Session from, int messageId, byte[] body)
        {
            requests.Add($"{type} {messageId} {Convert.ToHexString(body)}");
            switch (messageId)
            {
                case 1005:
                    from.Send(type, messageId, new UpdateSignatureResponse { result = 3, result_desc = "no" });
                    break;
                case 1006:
                    from.Send(type, messageId, new FetchSpecialSupportCfgResponse { special_support_cfgs = { new(), new() } });
                    break;
                case 1007:
                    from.Send(type, messageId, new FetchDoubleItemListResponse { double_item_list = { new() } });
                    break;
                case 4008:
                    from.Send(type, messageId, new GetAllVipInfoResponse { platinum_timestamp = 1, gold_timestamp = 2, study_timestamp = 3 });
                    break;
            }
        }
    }
}
