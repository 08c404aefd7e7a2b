namespace Mochuan.Client.Features.Live;

/// <summary>A short notice of a draw in which the user won no big award. A tap on it shows the awards.</summary>
public sealed class LotterySupportSmallAward : FGUIWindowBaseView
{
    const double SecondsShown = 4.5;

    public override bool isModal => false;

    protected override string TemplateAddress => "ui://LotterySupport/LotterySupportSmallAwardView";

    protected override void Bind(Template root)
    {
        root.OnClick("bg", () =>
        {
            Close();
            LotterySupportController.Inst.ShowAwardRankInfo();
        });
        Delay(SecondsShown, Close);
    }
}
