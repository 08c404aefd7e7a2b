namespace Mochuan.Client.Features.Shop;

/// <summary>Asks for the user's diamonds, which are kept with the coins.</summary>
public sealed class UserDiamondData : SessionSingleton<UserDiamondData>
{
    const double SecondsBetweenRequests = 5;

    DelayedCall? again;

    /// <summary>Asks for the balance and then for the user's record, as after every purchase. False when no answer came yet.</summary>
    public async Task<bool> GetDiamondInfo()
    {
        var answer = await ShopCommand.RequestGetDiamond(this).Quietly();
        again?.Stop();
        // Whoever has paid looks for his diamonds.
        if (answer.IsSilent)
            again = Delay(SecondsBetweenRequests, () => GetDiamondInfo().Forget());
        if (answer.Reply is not { } reply)
            return false;
        UserInfoData.Inst.SetBalances(diamonds: reply.balance ?? 0);
        UserInfoData.Inst.UpdateSelfInfo();
        Msgs.Inst.Fire(eEventType.Shop_BuyResponse);
        return true;
    }
}
