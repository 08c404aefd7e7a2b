namespace Mochuan.Client.Features.Shop;

/// <summary>Asks for the user's diamonds, which are kept with the coins.</summary>
public sealed class UserDiamondData : SessionSingleton<UserDiamondData>
{
    /// <summary>Asks for the balance and then for the user's record, as after every purchase. False when no answer came.</summary>
    public async Task<bool> GetDiamondInfo()
    {
        if ((await ShopCommand.RequestGetDiamond(this).Quietly()).Reply is not { } reply)
            return false;
        UserInfoData.Inst.SetBalances(diamonds: reply.balance ?? 0);
        UserInfoData.Inst.UpdateSelfInfo();
        Msgs.Inst.Fire(eEventType.Shop_BuyResponse);
        return true;
    }
}
