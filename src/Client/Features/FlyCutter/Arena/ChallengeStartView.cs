using Mochuan.Client.Features.Lad;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>Says for three seconds that an arena game begins, and offers to watch it.</summary>
public sealed class ChallengeStartView(RoomKey _room_key) : FGUIWindowBaseView
{
    const double Seconds = 3;

    public override bool isModal => false;

    protected override string TemplateAddress => "ui://Challenge/ChallengeStart";

    static string Preference => $"IsDayChallengeTip{UserInfoData.Inst.Self.uid}";

    public static void OnChallengeNotify(RoomKey room)
    {
        var screen = SceneMgr.Inst.CurSceneName;
        var isBusy = SceneType.IsQivShopScene(screen) || SceneMgr.Inst.IsPlaying || screen is SceneType.QivPhotoRecognitionScene
            || ChallengeLevelController.Inst is not null;
        var isSilenced = UtilityTools.IsGooglePlayChannel || World.Current.Preferences.GetText(Preference) == Today(isSilent: true);
        if (!isBusy && !isSilenced && !RoomManage.getLiveRoom.IsAt(room))
            AppUIManager.Inst.OpenFGUIByWindow(new ChallengeStartView(room));
    }

    protected override void Bind(Template root)
    {
        var silence = root.Child<CheckBox>("CheckButton");
        silence.IsCheckedChanged += (_, _) => World.Preferences.SetText(Preference, Today(silence.IsChecked == true));
        root.OnClick("CloseButton", Back);
        root.OnClick("StartButton", () => Entrances.Open.LiveRoom(_room_key));
        // It comes unasked, perhaps while the user is typing.
        Layer.AnswersToEnter = false;
        Delay(Seconds, Expire);
    }

    static string Today(bool isSilent) =>
        string.Create(CultureInfo.InvariantCulture, $"{UserInfoData.Inst.Self.uid},{World.Current.Today:yyyy-MM-dd},{(isSilent ? 1 : 0)}");
}
