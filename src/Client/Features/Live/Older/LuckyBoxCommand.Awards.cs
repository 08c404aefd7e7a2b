using lucky_box_svr;
using static lucky_box_svr.LuckyBoxSvrClientMsgID;

namespace Mochuan.Client.Features.Live;

/// <summary>The request for the award.</summary>
public static partial class LuckyBoxCommand
{
    public static void RequestAward() => SendMessageToLuckyBoxSvr(FETCH_LUCKY_BOX_AWARD, new FetchLuckyBoxAwardRequest());
}
