using Mochuan.Tests.Ui;

namespace Mochuan.Tests.App;

/// <summary>What the frame does for older phones and servers.</summary>
public sealed class OlderFrameTests : StageFixture
{
    public OlderFrameTests() => _ = GlobalView.Inst;

    [AvaloniaTheory]
    [InlineData(32, 0, "GetExternalStoragePremission", false)]
    [InlineData(32, 1, "GetExternalStoragePremission", true)]
    public void An_older_phone_asks_before_the_album_is_read(int level, int decision, string call, bool offersSettings)
    {
        var phone = new Phone(level, decision);
        NativeUtilsWrapper.Inst.Host = phone;

        ImagePicker.Open(ImagePickerType.PaiZhaoShuZi);
        Run(1);

        Assert.Equal([call], phone.Calls);
        Assert.Equal(offersSettings, Texts.Contains("拍照数子功能需要使用存储权限"));
        Assert.DoesNotContain(Permission.Storage.Reason, Texts);
    }

    [AvaloniaFact]
    public void A_refused_chat_line_silences_the_user_until_one_is_taken()
    {
        Msgs.Inst.Send(VSDKMessageEvnet.OnChatMsgResponse, 12111);
        Run(0.5);
        Assert.Equal((true, true), (AppData.Inst.IsSilenced, Texts.Contains("用户已被禁言")));
        Msgs.Inst.Send(VSDKMessageEvnet.OnChatMsgResponse, 0);
        Assert.False(AppData.Inst.IsSilenced);
    }

    [AvaloniaFact]
    public void The_way_back_passes_each_screen_once()
    {
        var way = LoadSceneMgr.Inst;
        way.AddSceneToStack(SceneType.GamingScene);
        way.AddSceneToStack(SceneType.MainScene);
        way.AddSceneToStack(SceneType.MainScene);
        way.ReturnLastScene();
        Assert.Equal(SceneType.GamingScene, SceneMgr.Inst.CurSceneName);
        way.ReturnLastScene();
        Assert.Null(way.GetCurScene);
    }

    sealed class Phone(int level, int decision) : IHost
    {
        int state = NativeUtilsWrapper.NeverAsked;

        public List<string> Calls { get; } = [];

        public object? Call(string hostClass, string method, params object[] arguments)
        {
            if (method is "OpenPhotoPicker" or "GetExternalStoragePremission")
                Calls.Add(method);
            if (method == "GetExternalStoragePremission")
                HostCallbacks.Receive("OnRequestPermissionsResult", $"{arguments[0]}^{state = decision}");
            return method switch { "IsPhone" => true, "SDK_INT" => level, "CheckExternalStoragePremission" => state, _ => null };
        }
    }
}
