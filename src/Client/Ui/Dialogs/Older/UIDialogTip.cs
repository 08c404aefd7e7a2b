namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The short notices of the play screen.</summary>
public static class UIDialogTip
{
    public enum UIDialogTipType
    {
        OK = 0,
        OK_TIMER = 1,
    }

    public static void Show(string text, double timer = 2, UIDialogTipType style = UIDialogTipType.OK) => Tips.Show(
        StrUtil.FMMatchUserLanguage(text), style == UIDialogTipType.OK_TIMER ? TipsShowTypeEnum.Countdown_Normal : TipsShowTypeEnum.Normal, timer);
}
