namespace Mochuan.Client.Features.Shop;

/// <summary>Tells a guest that purchases stay with the guest account, and offers to log in with another.</summary>
/// <param name="buy">Runs when the guest wants to go on as one.</param>
public sealed class GuestPromptWhenBuySomeThing(Action buy) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://BuyProp/GuestPrompt";

    /// <summary>Before the first purchase of each guest; everybody else buys at once.</summary>
    public static void AskOnce(Action buy)
    {
        if (PlayerLoginDataMgr.Inst.LoginType == LoginType.LoginByGuest && World.Current.Preferences.Once($"GuestPrompt{UserInfoData.Inst.Self.uid}"))
            AppUIManager.Inst.OpenFGUIByWindow(new GuestPromptWhenBuySomeThing(buy));
        else
            buy();
    }

    protected override void Bind(Template root)
    {
        root.OnClick("UseGuestAccount", () =>
        {
            Close();
            buy();
        });
        root.OnClick("CloseBtn", Close);
        root.OnClick("ReloginQivAccountBtn", () => QLoginController.Inst.LogOut());
    }
}
