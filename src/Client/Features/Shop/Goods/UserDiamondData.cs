namespace Mochuan.Client.Features.Shop;

/// <summary>The user's diamonds.</summary>
public sealed class UserDiamondData : SessionSingleton<UserDiamondData>
{
    public int diamond { get; set; }

    /// <summary>Asks for the balance and then for the user's record, as after every purchase. False when no answer came.</summary>
    public async Task<bool> GetDiamondInfo()
    {
        if (await ShopCommand.RequestGetDiamond(this) is not { } reply)
            return false;
        diamond = reply.balance ?? 0;
        UserInfoData.Inst.UpdateSelfInfo();
        Msgs.Inst.Fire(eEventType.Refresh_GoBuy);
        Msgs.Inst.Fire(eEventType.Refresh_BuyDiamondPage);
        Msgs.Inst.Fire(eEventType.Shop_BuyResponse);
        return true;
    }
}
