namespace Mochuan.Client.Features.Guess;

/// <summary>Asks once, before the first vote, whether coins may be spent on tickets and a fee.</summary>
public sealed class VoteCommissionView(long tickets, long price, long? fee, Action accepted) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://Grandstand/VoteCommission";

    protected override void Bind(Template root)
    {
        root.Say("text", StrUtil.GetStr("是否用{0}墨币兑换{1}两元宝", GuessData.getwan(price), tickets));
        root.Say("desc", fee is null ? "" : StrUtil.GetStr("服务费{0}墨币", GuessData.getwan(fee.Value)));
        root.OnClick("feeRule", () => UNIWebView.OpenUrl(GameUrlConfigManager.Inst.GuessNextCommissionRuleWebUrl, fullScreen: true));
        root.OnClick("cancel", Close);
        root.OnClick("ok", () =>
        {
            Close();
            accepted();
        });
    }
}
