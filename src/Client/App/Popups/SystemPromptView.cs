using home_page_svr;

namespace Mochuan.Client.App;

/// <summary>A notice that the user confirms, some only after a countdown. Its buttons may have pictures of their own.</summary>
public sealed class SystemPromptView(HomePageReportPopup notice, HomePageReportPopupSceneType scene) : FGUIWindowBaseView
{
    const int ButtonCountsDown = 1;

    int secondsLeft = notice.button_stlye == ButtonCountsDown ? Math.Max(0, notice.count_down ?? 0) : 0;
    DelayedCall? countdown;

    public override WindowLevel windowLevel => WindowLevel.High;

    protected override string TemplateAddress => "ui://SystemPrompt/FullScreenPromptType";

    protected override void Bind(Template root)
    {
        root.Child<Picture>("MainImg").Address = notice.picture_url ?? "";
        root.Child<Button>("closeButton").IsVisible = !string.IsNullOrEmpty(notice.close_button_img_url) && secondsLeft == 0;
        root.Child<Picture>("closePicture").Address = notice.close_button_img_url ?? "";
        root.OnClick("closeButton", Back);
        root.OnClick("ConfirmButton", Confirm);
        ShowCountdown();
        if (secondsLeft > 0)
            countdown = Repeat(1, 1, CountDown);
    }

    void CountDown()
    {
        secondsLeft--;
        ShowCountdown();
        if (secondsLeft > 0)
            return;
        countdown?.Stop();
        // Enter answers, as in other windows.
        Root.Child<Button>("ConfirmButton").Focus();
    }

    void ShowCountdown()
    {
        var button = Root.Child<Button>("ConfirmButton");
        button.IsEnabled = secondsLeft == 0;
        var picture = (secondsLeft > 0 ? notice.countdown_confirm_button_img_url : notice.confirm_button_img_url) ?? "";
        Root.Child<Picture>("buttonPicture").Address = picture;
        button.Classes.Set("pictured", picture.Length > 0);
        Root.Say("buttonDesc", secondsLeft > 0
            ? (notice.countdown_confirm_button_text ?? "{0}").Replace("{0}", secondsLeft.ToString(CultureInfo.InvariantCulture))
            : picture.Length > 0 ? "" : StrUtil.GetStr("确定"));
    }

    void Confirm()
    {
        MainPageService.Inst.HomePageReportPopupConfirmRequest(scene, notice.popup_type ?? 0);
        Close();
    }
}
