namespace Mochuan.Tests.Ui;

public sealed class HostTests : StageFixture
{
    [AvaloniaTheory]
    [InlineData("GoogleLoginCallback", """{ "userID": "a", "idToken": "t" }""", "授权失败：-1", "")]
    [InlineData("LineLoginCallback", "no JSON", "授权失败：-1", "")]
    [InlineData("PLGetOpenIdCallback", """{ "result": 7, "openid": "a" }""", "授权失败：7", "")]
    [InlineData("KakaoLoginCallback", """{ "result": 7, "resultdesc": "denied" }""", "授权失败：denied", "")]
    // Here is no service: a login that is really tried ends at the network.
    [InlineData("YPLoginCallback", """{ "result": 0, "openId": "a", "accessToken": "t" }""", "请检查网络后重试哦", "a")]
    public void An_outside_account_is_taken_only_when_its_answer_says_so(string method, string answer, string toast, string openId)
    {
        HostCallbacks.Receive(method, answer);
        Assert.Equal(toast, Texts.SingleOrDefault());
        Assert.Equal(openId, CorvinCommon.PlatformInfo.OpenId);
    }

    [AvaloniaFact]
    public void On_a_desktop_nobody_waits_in_vain_for_a_permission_or_a_face_check()
    {
        var heard = new List<object>();
        Msgs.Inst.Reg(eEventType.RequestPermissionsResult, heard.AddRange);
        Msgs.Inst.Reg(eEventType.IDENTITY_SDK_VERIFY_RESULT, heard.AddRange);
        NativeUtilsWrapper.GetExternalStoragePremission(114);
        NativeUtilsWrapper.OpenCloudFaceService("", "", "", "", "", "");
        Run(0);
        Assert.Equal(["114^0", "-1"], heard);
    }

    [AvaloniaTheory]
    [InlineData(ImagePickerType.ChangeHead, "picture.png", "picture.png", null)]
    [InlineData(ImagePickerType.ChangeHead, "gone.png", "", "文件不存在")]
    [InlineData(ImagePickerType.ChangeHead, null, "", null)]
    [InlineData(ImagePickerType.PaiZhaoShuZi, "picture.png", null, null)]
    public void A_picked_picture_goes_to_the_view_that_asked(ImagePickerType purpose, string? picked, string? taken, string? toast)
    {
        var folder = World.Current.Folders.Private;
        File.WriteAllBytes(Path.Combine(folder, "picture.png"), []);
        NativeUtilsWrapper.Inst.Host = new Picking(picked is null ? null : Path.Combine(folder, picked));
        var panel = new AvatarPanel();
        AppUIManager.Inst.OpenFGUIByWindow(panel);

        ImagePicker.Open(purpose);

        Assert.Equal(taken, Path.GetFileName(panel.Taken));
        Assert.Equal(toast, Texts.SingleOrDefault());
    }

    [AvaloniaFact]
    public void A_refused_camera_leads_home_and_offers_the_settings()
    {
        var host = new Refusing();
        NativeUtilsWrapper.Inst.Host = host;
        _ = GlobalView.Inst;

        SceneBottomFunctionHandler.ShowPhotoRecoginition();
        Assert.Equal(["为提供拍照分析盘面功能，向您申请相机权限"], Texts);
        Run(0.1);
        Assert.DoesNotContain("为提供拍照分析盘面功能，向您申请相机权限", Texts);
        Assert.Equal(SceneType.MainScene, SceneMgr.Inst.CurSceneName);
        Click("去设置");
        Assert.Equal("goToSetting", host.LastCall);
    }

    sealed class Refusing : IHost
    {
        int state = NativeUtilsWrapper.NeverAsked;

        public string LastCall { get; private set; } = "";

        public object? Call(string hostClass, string method, params object[] arguments)
        {
            LastCall = method;
            if (method == "GetCameraPremission")
                HostCallbacks.Receive("OnRequestPermissionsResult", $"{arguments[0]}^{state = 1}");
            return state;
        }
    }

    sealed class AvatarPanel : FGUIWindowBaseView, IImagePickerReceiver
    {
        public string? Taken { get; private set; }

        public ImagePickerType Purpose => ImagePickerType.ChangeHead;

        protected override string TemplateAddress => "ui://Alert/BusyMark";

        public void ShowScreenShotView(string path) => Taken = path;

        protected override void Bind(Template root) { }
    }
}
