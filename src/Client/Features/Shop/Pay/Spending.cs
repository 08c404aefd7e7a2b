namespace Mochuan.Client.Features.Shop;

/// <summary>Lets one purchase, claim or item use run at a time, so that nothing is spent twice.</summary>
public sealed class Spending : SessionSingleton<Spending>
{
    const double SecondsBetweenChecks = 2;

    bool isChecking;

    public bool IsBusy { get; private set; }

    /// <summary>
    /// Sends the request unless one is under way. One without a reply may have been carried out:
    /// nothing more is spent until the balance and the backpack are known again.
    /// </summary>
    /// <param name="unanswered">Runs in place of <paramref name="answered"/>, once they are known.</param>
    public async void Ask<TReply>(Func<Component, Awaited<TReply?>> request, Action<TReply> answered, Action? unanswered = null)
        where TReply : class
    {
        if (isChecking)
            TellChecking();
        if (IsBusy)
            return;
        IsBusy = true;
        if (await request(this) is { } reply)
        {
            IsBusy = false;
            answered(reply);
            return;
        }
        isChecking = true;
        TellChecking();
        Check(unanswered);
    }

    static void TellChecking() => Tips.ShowWait(StrUtil.GetStr("没有收到回复，正在核对余额和背包"));

    async void Check(Action? then)
    {
        if (!await UserDiamondData.Inst.GetDiamondInfo().For(this) || !await Backpack.Inst.Refresh().For(this))
        {
            Delay(SecondsBetweenChecks, () => Check(then));
            return;
        }
        IsBusy = isChecking = false;
        then?.Invoke();
        ShopAlert.Note(StrUtil.GetStr("刚才的操作可能已经完成。余额和背包已更新，请先查看再重试。"));
    }
}
