/*
 * Draws the tree from the state that GoldFarmController holds, and keeps that state fresh by
 * asking the server every few seconds and on each UserInfoRespone. Replies reach the controller
 * first, whose update event then runs ShowTree, so no request here draws anything itself. A tap
 * either tells how long to wait or asks for the harvest, whose words open the task result.
 */
using Mochuan.Client.Features.Shop;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The money tree: a tap harvests it when it is ripe. Below it stand the trees that members get.</summary>
public sealed class GoldFarmView : EventViewSceneBase
{
    const double StatusSeconds = 4.5, ResultSeconds = 8;

    public override string SceneName => SceneType.GoldFarmScene;

    static GoldFarmController Farm => GoldFarmController.Inst;

    public override void OnEscapeKeyBack() => SceneBottomFunctionHandler.TaskClickHandler();

    protected override void Bind(Template root)
    {
        root.OnClick("BackBtn", OnEscapeKeyBack);
        root.OnClick("IntroduceBtn", OnIntroduceBtn);
        root.OnClick("Trees", OnClickTree);
        root.OnClick("PanTaoButton", () => ShopHelp.OpenVip(ShopHelp.GoldTab, VipOpenFrom.GoldFarm));
        root.OnClick("ShenXianButton", () => ShopHelp.OpenVip(VipTier.Platinum.Tab, VipOpenFrom.GoldFarm));
        // The same instance is kept for subscribing and unsubscribing: the controller is shared
        // beyond this view, and its event would otherwise go on calling ShowTree on a destroyed
        // scene.
        var farm = Farm;
        farm.OnTreeStatusUpdateEvent += ShowTree;
        WhenDestroyed(() => farm.OnTreeStatusUpdateEvent -= ShowTree);
        this.Listen(eEventType.UserInfoRespone, _ => farm.RequestTreeStatus());
        // Draws the last known state at once, before the first reply is in.
        ShowTree();
    }

    protected override void OnStarted() => Repeat(0, StatusSeconds, Farm.RequestTreeStatus);

    static void OnIntroduceBtn() => HelpTips.Show(
        StrUtil.GetStr("在线时，果树会一直生长。成熟后点击果树，就能收获墨币；当天的果实收完后，第二天再来。会员的果树收获更多。"),
        StrUtil.GetStr("发财树"));

    static void OnClickTree()
    {
        // A missing time compares as false, so a tap without a known wait goes to the server,
        // which decides.
        if (Farm.Tree.Status.mature_fruit_trees_remaining_time > 0)
            Tips.Show(Farm.Tree.WaitingWords);
        else
            Farm.RequestGetTreeAward(words => TaskController.OpenTaskResult(words, ResultSeconds));
    }

    void ShowTree()
    {
        // Splits at the first line break only: "a\nb\nc" gives "a" for the dialog and "b\nc" for
        // the crop. Empty text still gives one empty line, so lines[0] exists.
        var lines = Farm.Tree.TipContent.Split('\n', 2);
        Root.Child<Picture>("tree").Address = Farm.Tree.Picture;
        Root.Child<Control>("ripe").IsVisible = Farm.Tree.IsRipe;
        Root.Say("contentText_TipDialog", lines[0]);
        Root.Say("crop", lines.ElementAtOrDefault(1));
        Root.Child<TextBlock>("crop").IsVisible = lines.Length > 1;
        Root.Pages("Vip").Page = !User.IsMember ? 2 : UserInfoData.Inst.Self.member_type == 2 ? 0 : 1;
    }
}
