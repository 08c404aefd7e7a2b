namespace Mochuan.Client.Features.Shop;

/// <summary>Offers to take a lost game off the record.</summary>
public sealed class ClearAchieView(proto.adwatch.SceneType scene) : AdOfferView(scene)
{
    protected override Wording Words =>
        new("ui://CommonRes/goods-record-card", StrUtil.GetStr("消除败绩"), StrUtil.GetStr("看完广告，这一局不计入战绩"));

    protected override void OnAward(string result_desc)
    {
        Show(Words with { Text = StringHelper.Either(result_desc, StrUtil.GetStr("战绩清除成功")) });
        Root.Pages("status").Page = 1;
    }
}
