using limit_svr;

namespace Mochuan.Client.Features.Live;

/// <summary>Asks the server that counts the uses of limited features.</summary>
public static class LimitSvrCommand
{
    const int TooFewCoins = 10306;
    const int SecondsToAnswer = 6;

    /// <summary>Runs the action if the user may see one more reference picture of a live game; otherwise says why not.</summary>
    /// <param name="pay">A use beyond the limit may be paid for with coins.</param>
    public static async void CheckReferencePicture(Component owner, bool pay, Action allowed)
    {
        var answer = await ChannelMgr.Inst.Ask<CheckLimitRequest, CheckLimitResponse>(
            owner, (int)LimitSvrMessageID.CHECK_LIMIT_REQUEST, new() { limit_type = LimitType.EM_BROADCAST_REF_PIC, pay_for_limit = pay },
            ServerType.SVR_TYPE_LIMIT_SVR, outOfTime: SecondsToAnswer)
            .Saying(reply => reply.result == TooFewCoins ? StrUtil.GetStr("墨币不足") : StrUtil.GetStr("错误信息{0}", reply.result));
        if (answer.Reply is not null)
            allowed();
    }
}
