namespace Mochuan.Client.Ui;

/// <summary>Where every feature opens a web page.</summary>
public static class UNIWebView
{
    /// <summary>Opens the page in the player's browser. Where there is none, the address can be copied.</summary>
    public static void OpenUrl(string url)
    {
        if (UtilityTools.OpenURL(url))
            return;
        NewAlert.ShowAlert(
            StrUtil.GetStr("没有找到浏览器，可以复制网址，在其他设备上打开"),
            AlertType.OK_CANCEL,
            answer =>
            {
                if (answer == BaseBox.EnumButtonClick.OK)
                    NativeUtilsWrapper.CopyToClipBoard(url);
            },
            OkBtnText: "复制");
    }
}
