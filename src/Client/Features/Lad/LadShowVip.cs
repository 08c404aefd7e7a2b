using Mochuan.Client.Features.Shop;

namespace Mochuan.Client.Features.Lad;

/// <summary>Says in the server's words which limit is reached, and offers the membership.</summary>
public class LadShowVip(string tips) : FGUIWindowBaseView
{
    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://LADPractice/ShowVip";

    /// <summary>The membership screens, as all problem screens open them.</summary>
    public static void OpenVip(int tab = ShopHelp.UsualTab) => ShopHelp.OpenVip(tab, VipOpenFrom.LadPractice);

    protected override void Bind(Template root)
    {
        root.Say("exchangeinfo", StrUtil.GetStrVariable(tips));
        root.OnClick("exchangeclose", Close);
        root.OnClick("exchangecenterbutton", () =>
        {
            Close();
            OpenVip();
        });
    }
}
