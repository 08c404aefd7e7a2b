namespace Mochuan.Client.Features.Shop;

/// <summary>The dot on the shop's tab: the server asks for it, and a visit takes it away for the day.</summary>
public sealed class ActivityBuyModel : SessionSingleton<ActivityBuyModel>
{
    bool is_dot;

    public bool IsShowShopRed => is_dot && IsRedTip;

    /// <summary>The shop was not visited today.</summary>
    public bool IsRedTip => World.Preferences.GetText(Key).Split(',') is not [_, var day, not "0", ..] || day != Today;

    static string Key => $"IsRedTip{UserInfoData.Inst.Self.uid}";

    string Today => World.Today.ToString("O");

    public void SetRedTip() => World.Preferences.SetText(Key, $"{UserInfoData.Inst.Self.uid},{Today},1");

    /// <summary>Shows the dot on a tab bar, as it is known and then as the server tells it.</summary>
    public async void ShowDot(Action<bool> show)
    {
        show(IsShowShopRed);
        if (!IsRedTip || await ShopCommand.Inst.M_GetQivGoodsDotRequest(this) is not { result: 0 or null } reply)
            return;
        is_dot = reply.is_dot == 1;
        show(IsShowShopRed);
    }
}
