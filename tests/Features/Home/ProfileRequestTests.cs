using Mochuan.Client.Features.Home;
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
        service.Gateway.Add(new Server(20043, requests));
        service.Gateway.Add(new Server(30004, requests));
        service.Connect(7);
        var heard = new List<string>();
        UserInfoSvrService.Inst.OnAllVipInfoResponse += ends =>
            heard.Add($"ends {ends?.platinum_timestamp} {ends?.gold_timestamp} {ends?.study_timestamp}");

        UserInfoPanelSvrCommand.Inst.RequestChangeSignature(7, "hi", reply => heard.Add($"signature {reply?.result} {reply?.result_desc}"));
        UserInfoPanelSvrCommand.Inst.RequestFetchSpecialSupportCfg(reply => heard.Add($"limits {reply?.special_support_cfgs.Count}"));
        UserInfoPanelSvrCommand.Inst.RequestFetchDoubleItemList(reply => heard.Add($"items {reply?.double_item_list.Count}"));
        UserInfoSvrService.Inst.GetAllVipInfoRequest();
        service.Until(() => heard.Count == 4);

        Assert.Equal(["signature 3 no", "limits 2", "items 1", "ends 1 2 3"], heard);
        Assert.Equal(["20043 1005 080712026869", "20043 1006 ", "20043 1007 ", "30004 4008 "], requests);
    }

    sealed class Server(int type, List<string> requests) : IFeatureServer
    {
        public int ServerType => type;

        public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
        {
            requests.Add($"{type} {messageId} {Convert.ToHexString(body.Span)}");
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
