namespace Mochuan.Client.Features.Shop;

/// <summary>Tells a guest that purchases stay with the guest account, and offers to log in with another.</summary>
public sealed class GuestPromptWhenBuySomeThing : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://BuyProp/GuestPrompt";

    protected override void Bind(Template root)
    {
        root.OnClick("UseGuestAccount", Close);
        root.OnClick("CloseBtn", Close);
        root.OnClick("ReloginQivAccountBtn", () => QLoginController.Inst.LogOut());
    }
}
