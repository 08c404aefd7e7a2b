namespace Mochuan.Client.Features.Ai;

/// <summary>A sample of the radar of the playing-style test, with a tip below it.</summary>
public sealed class RadarView(string tips) : FGUIWindowBaseView
{
    static readonly double[] Reaches = [0.75, 0.65, 0.5, 1.0, 0.55, 0.88];

    protected override string TemplateAddress => "ui://ChessStyle/RadarView";

    protected override void Bind(Template root)
    {
        root.OnClick("vipClose", Close);
        root.Say("tips", tips);
        root.Child<Radar>("radial").Show([.. Reaches.Select(reach => new RadarAxis("", "", reach))]);
    }
}
