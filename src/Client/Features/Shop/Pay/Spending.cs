namespace Mochuan.Client.Features.Shop;

/// <summary>Lets one purchase, claim or item use run at a time, so that a second tap buys nothing more.</summary>
public sealed class Spending : SessionSingleton<Spending>
{
    public bool IsBusy { get; private set; }

    /// <summary>Sends the request unless one is under way.</summary>
    /// <param name="unanswered">Runs in place of <paramref name="answered"/> when no reply came.</param>
    public async void Ask<TReply>(Func<Component, Awaited<TReply?>> request, Action<TReply> answered, Action? unanswered = null)
        where TReply : class
    {
        if (IsBusy)
            return;
        IsBusy = true;
        var reply = await request(this);
        IsBusy = false;
        if (reply is not null)
        {
            answered(reply);
            return;
        }
        UserDiamondData.Inst.GetDiamondInfo().Forget();
        Backpack.Inst.Refresh().Forget();
        unanswered?.Invoke();
        ShopAlert.Note(StrUtil.GetStr("没有收到回复。刚才的操作可能已经完成，请先查看余额和背包再重试。"));
    }
}
