using Mochuan.Client.Features.Shop;

namespace Mochuan.Client.Features.Profile;

/// <summary>Offers members a picture of their own as their avatar.</summary>
public sealed class ChangeHeadAvatarSelect(Action changed) : SheetView
{
    protected override string TemplateAddress => "ui://ChangeHeadAvatar/ChangeHeadSelect";

    protected override void BindSheet(Template root)
    {
        root.Pages("c1").Page = User.IsMember ? 1 : 0;
        root.OnClick("vipBtn", OpenMembership);
        root.OnClick("selectbtn", Select);
    }

    void OpenMembership()
    {
        Close();
        ShopHelp.OpenVip(ShopHelp.UsualTab, VipOpenFrom.Avatar);
    }

    void Select()
    {
        if (User.IsMember)
        {
            Close();
            AppUIManager.Inst.OpenFGUIByWindow(new ChangeHeadAvatarPanel(changed));
            return;
        }
        NewAlert.OfferMembership(StrUtil.GetStr("该功能是VIP专属特权哦~"), OpenMembership);
    }
}
