using Mochuan.Client.Features.Invitations;
using Mochuan.Client.Features.Play;

namespace Mochuan.Client.Features.Modes;

/// <summary>Where the user chooses what to play: a kind of game against people, a game with a friend, or a game against the AI.</summary>
public sealed partial class GameModeSelectView : EventViewSceneBase
{
    /// <summary>What <see cref="AppData.currentPanel"/> is on each tab, and after the screen was left.</summary>
    internal const int Panel19 = 0, PanelSmallBoards = 1, PanelFriend = 2, PanelAi = 5, NoPanel = 4;

    /// <summary>The ranked and the friendly field on 19 lines are open to every client.</summary>
    const int RankedField = 105, FriendlyField = 106;

    const int LowestDan = 18;

    static readonly int[] Panels = [Panel19, PanelSmallBoards, PanelFriend, PanelAi];

    Choice tabs = null!;
    Pages showAdv = null!;
    ItemsControl itemList = null!;

    public override string SceneName => SceneType.GameModeSelect;

    /// <summary>Looks for an opponent. The matching screen opens as soon as the server agrees.</summary>
    public static void ProcessItemMatching(PlayTypeItem.PlayTypeInfo playType)
    {
        GameResultData.Inst.PlayTypeInfo = playType;
        if (playType.SceneID is RankedField or FriendlyField)
        {
            Msgs.Inst.Fire(eEventType.AutoUploadUserBehaviour, "MatchingInNewGame");
            Msgs.Inst.Fire(eEventType.AutoUploadUserBehaviour, $"ClickSceneID={playType.SceneID}");
        }
        else
            GameResultData.Inst.FlyCut = World.Current.Preferences.GetInt($"{UserInfoData.Inst.Self.uid}IsFriendShip", -1) == 0;
        Msgs.Inst.Fire(eEventType.ShowWaitRing, GameSvrMgrCommand.SecondsToAgree);
        GameSvrMgrService.Inst.Match(playType.SceneID);
    }

    /// <summary>Shows where a game against the AI is chosen.</summary>
    public static void OpenAi()
    {
        AppData.Inst.currentPanel = PanelAi;
        AppUIManager.Inst.CreatSceneUI(SceneType.GameModeSelect);
    }

    /// <summary>Back from a screen where games are chosen. The live list then shows its advert.</summary>
    public static void LeaveForHome(string screen)
    {
        AppData.Inst.currentPanel = NoPanel;
        Msgs.Inst.Fire(eEventType.MAIN_HOT_LIST_AD, screen);
        AppUIManager.Inst.CreatSceneUI(SceneType.MainScene);
    }

    public override void OnEscapeKeyBack() => OnBackBtnClick();

    protected override void Bind(Template root)
    {
        tabs = new Choice(root.Child<UniformGrid>("GameModeSelectList"), () => ShowPanel(Panels[tabs.Page]));
        showAdv = root.Pages("ShowAdv");
        itemList = root.Child<ItemsControl>("ItemList");
        root.OnClick("Button_Back", OnBackBtnClick);
        Object.Add(new FlyCutter.FlyCutterEntries(root.Child<Template>("FlyCutterEntries")));
        BindAi(root.Child<Template>("aiRule"));
        _ = new InviteComposer(root.Child<Template>("ShareFriend"));
        root.Child<RadioButton>("friendTab").IsVisible = !AppData.Inst.ThisVersionInReview && !UtilityTools.IsGooglePlayChannel;

        this.Listen(eEventType.NEW_HALL_ALL_FIELD_INFO_NETWORK_RSP, OnFieldInfo);
        ShowPanel(AppData.Inst.currentPanel);
        GameSvrMgrCommand.FetchAllScenePlayerNum();
        AskForPresentTip();
    }

    static void OnBackBtnClick() => LeaveForHome(SceneType.GameModeSelect);

    void ShowPanel(int panel)
    {
        AppData.Inst.currentPanel = panel;
        tabs.Page = Math.Max(0, Array.IndexOf(Panels, panel));
        showAdv.Page = panel switch { PanelAi => 1, PanelFriend => 2, _ => 0 };
        if (panel == PanelAi)
            OnAiBtnClick();
        else
            ShowPlayTypes();
    }

    void ShowPlayTypes()
    {
        var playTypes = GameConfigMgr.Inst.GameChoiceConfigListByType(RoadType()).SelectMany(group => group.typeInfos).Where(CanBeMatched);
        itemList.RefillRows(playTypes.ToList(), "ui://GameModeSelect/PlayTypeRow", ShowPlayType);
    }

    static PlayTypeItem.ChoiceSceneType RoadType()
    {
        if (AppData.Inst.currentPanel != PanelSmallBoards)
            return PlayTypeItem.ChoiceSceneType.New_Board_19;
        var self = UserInfoData.Inst;
        return self.Self.dan >= LowestDan ? PlayTypeItem.ChoiceSceneType.Board9_13_Grade_1
            : self.ShowCombatCorner() ? PlayTypeItem.ChoiceSceneType.Board9_13_Grade_new
            : PlayTypeItem.ChoiceSceneType.New_Board_9_13;
    }

    /// <summary>The configuration may name games that are not open to this client yet, and those that have tabs of their own.</summary>
    static bool CanBeMatched(PlayTypeItem.PlayTypeInfo playType) =>
        (playType.SceneID is RankedField or FriendlyField || GameConfigMgr.Inst.GrayGameChoiceSceneList.Contains(playType.SceneID))
        && playType.TitleDes != StrUtil.GetStr("好友约战") && playType.TitleDes != StrUtil.GetStr("人机对局");

    void ShowPlayType(Template row, PlayTypeItem.PlayTypeInfo playType)
    {
        row.Say("type", playType.TitleDes);
        row.Say("rule", playType.RuleDes);
        row.Say("num", $"{playType.OnlineNum}");
        row.SetGObjectVisble("people", playType.OnlineNum > 0);
        row.Child<Label>("markdesc").Content = playType.FixtureDes;
        var isBank = playType.TitleDes == StrUtil.GetStr("我的题库");
        foreach (var detail in (string[])["rule", "num", "RuleIcon"])
            row.SetGObjectVisble(detail, !isBank);
        row.Pages("Mark").Page = playType.FixtureStyle == 1 ? 1 : 0;
        row.Child<Icon>("RuleIcon").Kind = playType.JuShi switch
        {
            <= 60 => "hot",
            <= 300 => "clock",
            < 3600 => "stones",
            _ => "hourglass",
        };
        row.OnClick("Button", isBank ? () => Lad.ZadaruvQuestionBankTabListView.Open() : () => ItemClick(playType));
    }

    void OnFieldInfo(object[] data)
    {
        if (AppData.Inst.currentPanel != PanelAi)
            ShowPlayTypes();
    }
}
