using Mochuan.Client.Features.Shop;

namespace Mochuan.Tests.Features.Shop;

public sealed class MembershipRulesTests
{
    [Theory]
    [InlineData(7 * 24, null)]
    [InlineData(48, "VipEndTipsnewnew17")]
    [InlineData(36, "VipEndTipsnewnew01")]
    [InlineData(12, null)]
    [InlineData(-2, "VipEndTipsnewnew-1")]
    [InlineData(-31 * 24, null)]
    public void A_reminder_belongs_to_a_period(int hoursLeft, string? key) => Assert.Equal(key, VipEndTips.GetKey(hoursLeft * 3600));

    [Theory]
    [InlineData("""[{"privilege_type":1,"desc":" 不限次 "}]""", "", true)]
    [InlineData("""[{"privilege_type":1,"desc":"x","check_mark":true}]""", "", true)]
    [InlineData("""[{"privilege_type":1,"desc":"有次数，"}]""", "有次数，", false)]
    [InlineData("""[{"privilege_type":1,"desc":"- -"}]""", "----", false)]
    [InlineData("""[{"desc":"a"},{"desc":"每日3次， 每周10次"}]""", "每日3次\n每周10次", false)]
    [InlineData("[]", "----", false)]
    public void A_privilege_is_a_check_a_text_or_nothing(string details, string text, bool isCheck)
    {
        var value = PrivilegeValue.Read([.. JsonFields.ReadJsonList(details)!], VipTier.Gold);
        Assert.Equal((text, isCheck), (value.Text, value.IsCheck));
    }

    [Theory]
    [InlineData("25", 2500, "原价 [strike]25[/strike]")]
    [InlineData("[Strike]原价30[/Strike]", 0, "原价 [strike]30[/strike]")]
    [InlineData("限量", 2990, "原价 [strike]29[/strike]")]
    [InlineData("限量", 0, "限量")]
    public void The_list_price_is_struck_out(string note, int normalPrice, string shown)
    {
        using var world = new TestWorld();
        Assert.Equal(shown, VipPrices.FormatOriginalPriceDesc(note, normalPrice));
    }
}
