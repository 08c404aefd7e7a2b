using Mochuan.Client.Features.Ai;

namespace Mochuan.Client.Features.Records;

/// <summary>The AI panel "ui://RecordScene/Analysis", for moves that are tried beside a report.</summary>
public sealed class KatagoNGUIView(Template panel) : SingleCandidateView(panel)
{
    protected override void OnCreated()
    {
        base.OnCreated();
        OlderAi.BindPoints(this, Panel.Child<Template>("Points"));
    }

    protected override void SetOrlenButtonText()
    {
        var data = OrlenData.Inst;
        Panel.Say("orlenResult", Candidate is null ? "" : CandidateText.GetTitle(Candidate));
        Panel.Child<IconText>("orlenTitle").Text = OffersLine ? StrUtil.GetStr("查看澄弈")
            : data.RecUseNum == 0 ? StrUtil.GetStr("澄弈推荐")
            : StrUtil.GetStr("澄弈推荐{0}/{1}", data.RecRemainNum, data.RecTotalNum);
    }
}
