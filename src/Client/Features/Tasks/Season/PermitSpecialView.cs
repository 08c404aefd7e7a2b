namespace Mochuan.Client.Features.Tasks;

/// <summary>Tells a user without the pass how much of a lost stake it would have given back.</summary>
/// <param name="rebate">In coins.</param>
/// <param name="getPass">Leads to the pass.</param>
/// <param name="price">Null where the button leads to the page of the pass and not straight to the payment.</param>
public sealed class PermitSpecialView(long rebate, Action getPass, string? price) : AwardView(Award.Coins(rebate), [])
{
    static string Reason => StrUtil.GetStr("猜下一手输掉的墨币，通行证返还一部分");

    /// <summary>A holder of the pass has got the rebate, and is shown it as an award.</summary>
    public static void Offer(long rebate, bool hasPass, Action getPass, string? price = null) => AppUIManager.Inst.OpenFGUIByWindow(hasPass
        ? new AwardView(Award.Coins(rebate), []) { Title = StrUtil.GetStr("通行证返还"), Note = Reason }
        : new PermitSpecialView(rebate, getPass, price) { Title = StrUtil.GetStr("开通通行证可返还"), Note = Reason, IsSilent = true });

    protected override void Bind(Template root)
    {
        base.Bind(root);
        root.Child<Button>("confirmBtn").Content = $"{price} {StrUtil.GetStr("开通通行证")}".Trim();
        root.Child<Button>("extraBtn").Content = StrUtil.GetStr("我知道了");
        root.Child<Button>("extraBtn").IsVisible = true;
        root.OnClick("extraBtn", Close);
        this.Listen(eEventType.Pay_BuyResponse, _ => Close());
    }

    protected override void Confirm()
    {
        // The offer waits below the payment, which may fail.
        if (price is null)
            Close();
        getPass();
    }
}
