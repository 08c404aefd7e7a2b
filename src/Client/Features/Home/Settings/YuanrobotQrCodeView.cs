/*
 * Fetches a sign-in code for the chosen robot and shows it as a QR image on a brightened screen.
 * Bind asks for the first robot, and another choice or a retry asks again; AskForCode then draws
 * the image, offers a retry or has the user sign in anew. The window owns the image and restores
 * the brightness, both settled in OnDestroyed.
 */
using Mochuan.Client.Features.Share;

namespace Mochuan.Client.Features.Home.Settings;

/// <summary>The code by which a Go robot signs in as the user.</summary>
public sealed class YuanrobotQrCodeView : FGUIWindowBaseView
{
    /// <summary>
    /// The place in this array is the number of the choice in thirdPart, so both must keep the same
    /// order.
    /// </summary>
    static readonly (int ClientType, string Instruction)[] Robots =
        [(269, "请将二维码对准元萝卜机器人前方的摄像头"), (270, "请将二维码对准阿尔法蛋机器人前方的摄像头")];

    /// <summary>
    /// Read while the window is constructed, before Bind raises the brightness. When it is null,
    /// OnDestroyed leaves the brightness alone.
    /// </summary>
    readonly int? oldBrightness = NativeUtilsWrapper.TryGetBrightness();
    Choice thirdPart = null!;
    Image QrCode = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Setting/YuanRobotQrcode";

    public static void Show() => AppUIManager.Inst.OpenFGUIByWindow(new YuanrobotQrCodeView());

    protected override void Bind(Template root)
    {
        QrCode = root.Child<Image>("QrCode");
        thirdPart = new Choice(root.Child<UniformGrid>("thirdPart"), AskForCode);
        root.OnClick("retry", () => AskForCode(thirdPart.Page));
        root.OnClick("close", Back);
        AskForCode(0);
        // A camera reads the code from the screen.
        NativeUtilsWrapper.SetActivityBrightness(byte.MaxValue);
    }

    protected override void OnDestroyed()
    {
        ShowCode(null);
        if (oldBrightness is { } former)
            NativeUtilsWrapper.SetActivityBrightness(former);
    }

    void ShowCode(string? text)
    {
        // The former image is disposed after the control has the new one, so the control does not
        // hold a disposed image.
        var former = QrCode.Source as IDisposable;
        QrCode.Source = text is null ? null : QRCodeWrapper.GenerateQRCode(text);
        former?.Dispose();
    }

    async void AskForCode(int robot)
    {
        Root.Say("n3", StrUtil.GetStr(Robots[robot].Instruction));
        Root.Child<Button>("retry").IsVisible = false;
        ShowCode(null);
        var text = await LoginCommonHelp.Ask("GetThirdPartyLoginQRCode", new()
        {
            ["uid"] = UserInfoData.Inst.Self.uid,
            ["token"] = CorvinCommon.Inst.Sign,
            ["version"] = UtilityTools.CurVersion,
            ["client_type"] = Robots[robot].ClientType,
        }).For(this);
        // The user may have switched during the wait: an answer for robot 0 is dropped once choice
        // 1 is marked.
        if (robot != thirdPart.Page)
            return;
        var result = JsonFields.ReadJson(text).GetJsonResult();
        // On success the whole reply text goes into the QR code, not a single field of it.
        if (result == 0)
            ShowCode(text);
        else if (result is 100001 or 100002)
            NewAlert.ShowAlert(StrUtil.GetStr("登录过期，请点击确定重新登录并刷新二维码"), AlertType.Ok, _ => QLoginController.Inst.LogOut());
        else
        {
            Root.Say("n3", "");
            Root.Child<Button>("retry").IsVisible = true;
            Tips.Show(StrUtil.GetStr("拉取信息失败"));
        }
    }
}
