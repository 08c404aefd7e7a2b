namespace Mochuan.Client.Features.Shop;

/// <summary>The terms of the membership, which a subscriber accepts before paying.</summary>
public static class VipAgreement
{
    public static string Address => ServiceSettings.Inst.Host(WebHost.Documents) + "/complex/leapchessvip.html";

    /// <summary>As markup.</summary>
    public static string Link => $"[url={Address}]{StrUtil.GetStr("《墨川围棋VIP会员服务协议》")}[/url]";

    public static string Consent => StrUtil.GetStr("我已阅读并同意{0}", Link);

    /// <summary>Writes the words beside the box that is ticked.</summary>
    public static void Show(RichText text)
    {
        text.Markup = Consent;
        text.LinkTapped += UNIWebView.OpenUrl;
    }

    /// <summary>Goes on at once when the box is ticked, else after a question.</summary>
    public static void Confirm(CheckBox alreadyRead, Action goOn)
    {
        if (alreadyRead.IsChecked == true)
            goOn();
        else
            AppUIManager.Inst.OpenFGUIByWindow(new TipConfirmDialogView(
                new(StrUtil.GetStr("确认开通"), $"{StrUtil.GetStr("开通请阅读付费会员")}\n{Link}", StrUtil.GetStr("继续开通"), goOn)));
    }
}
