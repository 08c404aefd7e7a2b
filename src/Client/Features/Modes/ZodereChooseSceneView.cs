using Mochuan.Client.Features.FlyCutter;
using Mochuan.Client.Features.Play;

namespace Mochuan.Client.Features.Modes;

/// <summary>Where the user chooses a fly-cutter field, or goes to the arena.</summary>
public sealed class ZodereChooseSceneView : EventViewSceneBase
{
    const int GooglePlayFields = 2;

    static readonly string[] RuleList =
    [
        "飞刀规则",
        "1、飞刀围棋采用11路棋盘。双方在第11-50手有数量相同的“飞刀”和“镰刀”技能，随机出现。飞刀回合连下2手。镰刀回合连下3手。",
        "2、双方飞刀用完前，无法使用申请数子和智能裁判功能，双方停一手亦不会自动终局；",
        "3、“刀神争霸”场为升降级，计入飞刀段位升降，镰刀大乱斗为友谊赛。",
        "4、“刀神争霸”场胜者奖励5万墨币，每日最多奖励7局。",
        "5、“大乱斗”每方3把镰刀，最终倍数为双方所选倍数相乘，当一方墨币不足最终倍数时，胜负墨币数为双方墨币较少一方的总额",
        "6、“未达到有效对局手数或时间，“刀神争霸”败者计入战绩，“大乱斗”败者不返还墨币，胜者返还门票并获得1倍胜负墨币数。",
    ];

    readonly ItemMgrController cards = ItemMgrController.Inst;
    bool isLocked;

    public override string SceneName => SceneType.ZodereChooseScene;

    public override void OnEscapeKeyBack() => BackBtnClick();

    protected override void Bind(Template root)
    {
        root.OnClick("backbtn", BackBtnClick);
        root.OnClick("helpbtn", () => HelpTips.Show([[.. RuleList.Select(line => StrUtil.GetStr(line))]]));
        Object.Add(new ArenaCard(root));
        UserInfoData.Inst.Watch(this, ShowUser);
        ShowFields();

        this.Listen(eEventType.FlyCutPermission, OnFlyCutPermission);
        this.Listen(eEventType.NEW_HALL_ALL_FIELD_INFO_NETWORK_RSP, _ => ShowFields());
        cards.ActionMultiFreeCount += ShowFields;
        WhenDestroyed(() => cards.ActionMultiFreeCount -= ShowFields);
        // The ranked field is open to whoever may enter this one.
        GameSvrMgrCommand.ReqCheckFieldPermission(FlyCutterFieldIds.BestOfThreeMatching);
        GameSvrMgrCommand.FetchAllScenePlayerNum();
    }

    static void BackBtnClick() => GameModeSelectView.LeaveForHome(SceneType.ZodereChooseScene);

    static void ItemClick(int field)
    {
        if (field == FlyCutterFieldIds.Friend)
            Invitations.InvitationFriendView.Show();
        else if (GameConfigMgr.Inst.GrayGameChoiceSceneList.Contains(field))
            FlyCutterFields.Match(field);
    }

    void OnFlyCutPermission(object[] data)
    {
        isLocked = !AppData.Inst.sanFanQiMatchPermission;
        ShowFields();
        cards.GetMultiFreeRequest();
        cards.ObtainMultiFreeRequest();
    }

    void ShowUser()
    {
        var self = UserInfoData.Inst.Self;
        Root.Child<Picture>("LevelImage").Address = self.avatar_url;
        Root.Say("NickName", self.userName);
        Root.Say("goldnum", self.CoinsShown);
        Root.Say("diamondnum", $"{self.diamond}");
    }

    void ShowFields() => Root.Child<ItemsControl>("zodereChooseList").RefillRows(
        UtilityTools.IsGooglePlayChannel ? [.. FlyCutterFields.All.Take(GooglePlayFields)] : FlyCutterFields.All,
        FlyCutterRow.Address,
        (row, field) => FlyCutterRow.Show(row, field, isLocked, () => ItemClick(field.SceneID)));
}
