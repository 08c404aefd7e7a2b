namespace Mochuan.Client.Ui;

/// <summary>The place of the slider.</summary>
public sealed partial class CureLine
{
    public bool IsSliderValueChanged(double value) => cureLineSlider.Value != value;
}
