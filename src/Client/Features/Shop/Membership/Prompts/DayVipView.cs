namespace Mochuan.Client.Features.Shop;

/// <summary>The days of membership that a first login has earned.</summary>
/// <param name="oldMemberType">The membership that the user had before.</param>
public sealed class DayVipView(int oldMemberType) : FGUIWindowBaseView
{
    const int GoldDays = 7, PlatinumDays = 2;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://VipManage/DayVip";

    protected override void Bind(Template root)
    {
        var (tier, days) = oldMemberType == VipTier.Platinum.Type ? (VipTier.Platinum, PlatinumDays) : (VipTier.Gold, GoldDays);
        root.Child<Picture>("VIPType").Address = tier.Mark;
        root.Say("VIPCard", StringHelper.Dotted(StrUtil.GetStr(tier.Title), StrUtil.GetStr("{0}天", days)));
        root.OnClick("SmileButton", Close);
    }
}
