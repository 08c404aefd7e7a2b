using Avalonia.Input;
using Mochuan.Client.Features.Shop;
using Mochuan.Client.Features.Tasks;
using Mochuan.Tests.Ui;
using proto.task;

namespace Mochuan.Tests.Features.Shop;

public sealed class OlderPropTests : StageFixture
{
    [AvaloniaTheory]
    [InlineData(105007, "", "今日神仙树任务已完成", "神仙树购买成功")]
    [InlineData(103010, "", "道具不足!", "道具不足!")]
    [InlineData(103016, "", "钻石不足，是否前往充值？", "钻石不足，是否前往充值？")]
    [InlineData(9, "", "果树升级失败，请稍后再试。 错误: 9", "果树升级失败，请稍后再试。 错误: 9")]
    [InlineData(9, "明天再来", "明天再来", "明天再来")]
    public void A_tree_prop_s_result_is_told_differently_after_a_use_and_after_a_purchase(int code, string content, string? used, string bought)
    {
        TreeProps.ShowConsumePropResultErrorCode(code, TreeProps.FairyTreeShopItemID, content);
        Run(0);
        Assert.Equal(used, Texts.FirstOrDefault(text => text?.Length > 2));
        Press(PhysicalKey.Escape);
        TreeProps.ShowBuyAndUserPropResponeResultErrorCode(code, TreeProps.FairyTreeShopPropID, content);
        Run(0);
        Assert.Contains(bought, Texts);
    }

    [AvaloniaFact]
    public void The_tree_knows_its_props_its_upgrades_and_whether_a_crop_waits()
    {
        Backpack.Inst.Apply([new() { item_id = TreeProps.PeachTreeShopItemID }], []);
        Assert.Equal((true, false), (TreeProps.HasItemInPackage(TreeProps.PeachTreeShopItemID), TreeProps.HasItemInPackage(TreeProps.FairyTreeShopItemID)));
        Assert.Equal((3, 0), (TreeProps.GetRewardMoneyType(30_000), TreeProps.GetRewardMoneyType(800)));

        var (peach, fairy) = (AppOnlineTreeType.AOTT_APP_PANTAO, AppOnlineTreeType.AOTT_APP_SHENXIAN);
        var reply = new FetchAppOnlineTreeStatusResponse { upgrade_desc = new() { pantao_desc = { "x2" } } };
        Assert.Equal((peach, default), (TreeProps.GetUpgradeTreeTipByType(reply, peach), TreeProps.GetUpgradeTreeTipByType(reply, fairy)));

        var ripe = new GoldTreeStatus(AppOnlineTreeStatus.AOTS_ARE_RIPE, new());
        Assert.Equal((true, false), (ripe.TaskNeedToGetReward, (ripe with { Stage = AppOnlineTreeStatus.AOTS_PLANTING_END }).TaskNeedToGetReward));
    }

    [AvaloniaFact]
    public void A_prop_s_button_gives_way_to_its_mark()
    {
        var entry = Template.Load(MyProp.Address);
        World.Current.Root.Object.Add(new MyProp(entry));
        entry.Child<Button>("use").RaiseEvent(new(Button.ClickEvent));
        Assert.Equal((false, true), (entry.Child<Button>("use").IsVisible, entry.Child<TextBlock>("already_use").IsVisible));
    }

    [AvaloniaFact]
    public void An_animated_avatar_goes_round_its_frames()
    {
        string[] frames = ["ui://CommonRes/member-gold", "ui://CommonRes/member-study"];
        var picture = new Picture();
        World.Current.Root.Object.Add(new AnimatedHeadIcon(picture, frames, playSpeed: 1));
        List<string> shown = [];
        foreach (var seconds in new[] { 0.3, 1, 1 })
        {
            Run(seconds);
            shown.Add(picture.Address);
        }
        Assert.Equal([frames[0], frames[1], frames[0]], shown);
    }
}
