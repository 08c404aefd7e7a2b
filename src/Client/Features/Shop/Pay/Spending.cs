namespace Mochuan.Client.Features.Shop;

/// <summary>Lets one purchase, claim or item use run at a time, so that a second tap buys nothing more.</summary>
public sealed class Spending : SessionSingleton<Spending>
{
    public bool IsBusy { get; private set; }

    /// <summary>Sends the request unless one is under way. When it is not done, what the shop shows may be out of date, and is fetched anew.</summary>
    /// <param name="refused">Tells the user why.</param>
    /// <param name="unanswered">Runs before the user reads that no reply came.</param>
    public async void Ask<TReply>(
        Func<Component, Question<TReply>> request, Action<TReply> done, Action<TReply> refused, Action? unanswered = null)
        where TReply : class
    {
        if (IsBusy)
            return;
        IsBusy = true;
        var answer = await request(this).Quietly();
        IsBusy = false;
        if (answer.Reply is { } reply)
        {
            done(reply);
            return;
        }
        UserDiamondData.Inst.GetDiamondInfo().Forget();
        Backpack.Inst.Refresh(ChannelMgr.OutOfTimeInAll).Forget();
        if (answer.Refusal is { } refusal)
        {
            refused(refusal);
            return;
        }
        unanswered?.Invoke();
        ShopAlert.Note(StrUtil.GetStr("没有收到回复。刚才的操作可能已经完成，请先查看余额和背包再重试。"));
    }
}
