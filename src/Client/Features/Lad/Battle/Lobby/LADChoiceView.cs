using proto.game_match;
using MatchType = proto.game_match.MatchType;

namespace Mochuan.Client.Features.Lad;

/// <summary>The battle lobby: the user's record, and the ways into a battle.</summary>
public sealed class LADChoiceView : BattleScreen
{
    const double SecondsBetweenPulls = 20;

    public override string SceneName => SceneType.LADChoiceScene;

    static LADChoiceData Data => LADChoiceData.Inst;

    public static void Open() => AppUIManager.Inst.CreatSceneUI(SceneType.LADChoiceScene);

    /// <summary>Returns to the lobby and says why.</summary>
    public static void Open(string reason)
    {
        Open();
        NewAlert.ShowAlert(reason, AlertType.Ok);
    }

    public override void OnEscapeKeyBack() => AppUIManager.Inst.CreatSceneUI(SceneType.LADScene);

    protected override void Bind(Template root)
    {
        base.Bind(root);
        root.OnClick("setting", Entrances.Open.Settings);
        UserInfoData.Inst.Watch(this, ShowUser);
        root.Child<ListNotice>("notice").Retry += IntervalPullInfo;
        this.Listen(eEventType.LADCHOICEVIEW_REFRESH, _ => Refresh());
        Refresh();
        GameSkillService.FetchAllSkillCardRequest();
        Repeat(0, SecondsBetweenPulls, IntervalPullInfo);
    }

    void ShowUser()
    {
        var self = UserInfoData.Inst.Self;
        Root.Say("Name", self.nickName);
        Root.Say("Dan", self.GRADE_UI_DISPLAY);
        Root.Child<Picture>("HeadIcon").Address = LoginCommonHelp.GetAvatarUrl(self);
    }

    async void IntervalPullInfo()
    {
        if (Data.mLADSceneList is null)
            LADSvrCommand.FecthGameConfig();
        Data.SetRecord((await GameLdvsRecordCommand.GetLADRecordInfoRequest(this)).Reply);
        if (await LADSvrCommand.GetPlayerCountRequest(this) is { Reply: { } counts })
            Data.fieldInfoList = counts.info;
        Refresh();
        if (Data.mLADSceneList is null)
            Root.Child<ListNotice>("notice").ShowNoAnswer();
    }

    void Refresh()
    {
        Root.Say("ChampionsNum", $"{Data.mChampionNum}");
        Root.Say("AnwseredNum", $"{Data.mAnsweredNum}");
        if (Data.mLADSceneList is not { } fields)
        {
            Root.Child<ListNotice>("notice").ShowLoading();
            return;
        }
        Root.Child<ListNotice>("notice").ShowCount(fields.Count);
        Root.Child<ItemsControl>("ChoiceList").ShowRows(fields, "ui://Ladquestion/FieldItem", ShowField);
    }

    static void ShowField(Template row, FieldCfg field)
    {
        row.Child<Icon>("icon").Kind = field.field_id switch
        {
            LADChoiceData.RandomField => "stones",
            LADChoiceData.FriendField => "friends",
            _ => "folder",
        };
        row.Say("title", StrUtil.GetStrVariable(field.field_name ?? ""));
        row.Say("rule", StrUtil.GetStr("每题{0}秒", field.ldvs_rule?.each_time_s ?? 0));
        row.SetGObjectVisble("rule", field.ldvs_rule is not null);
        row.Child<IconText>("num").Text = $"{Data.GetNumBySceneid(field.field_id)}";
        row.SetGObjectVisble("num", field.match_type == MatchType.E_MatchType_LDVS_AUTO && Data.GetNumBySceneid(field.field_id) is not null);
        row.OnClick("field", () => MatchScene(field));
    }

    static void MatchScene(FieldCfg field)
    {
        if (field.field_id == LADChoiceData.RandomField)
            LADSvrCommand.AutoMatchRequest(LADChoiceData.RandomField);
        else if (field.field_id == LADChoiceData.FriendField)
            AppUIManager.Inst.CreatSceneUI(SceneType.LADSetRuleScene);
        else
            ZadaruvQuestionBankTabListView.Open();
    }
}
