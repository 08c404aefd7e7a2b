namespace Mochuan.Client.Features.Ai;

/// <summary>The AI panel "ui://CommonRes/KatagoMiniComponent": the button alone.</summary>
public sealed class KatagoMiniView(Template panel) : SingleCandidateView(panel)
{
    protected override void SetOrlenButtonText() =>
        Panel.Child<IconText>("title").Text = OffersLine ? StrUtil.GetStr("查看澄弈") : CandidateText.Recommend(Controller.consume_score);
}
