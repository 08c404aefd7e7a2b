namespace Mochuan.Client.Ui.Dialogs;

/// <summary>An amount that the user cannot pay gives all that he has, but only once he has agreed.</summary>
public static class AllCoins
{
    public static void Ask(long wanted, Action goOn)
    {
        var balance = UserInfoData.Inst.Self.qivMoney;
        if (wanted <= balance)
            goOn();
        else
            NewAlert.Confirm(StrUtil.GetStr("您没有这么多墨币。要用上全部{0}墨币吗？", StringHelper.InUnits(balance, 1)), goOn).DefaultToCancel();
    }
}
