namespace Mochuan.Client.Ui;

/// <summary>A slider over the moves of a game, which the wheel turns too.</summary>
public sealed class MoveSlider : StepSlider
{
    readonly WheelNotches wheel = new();

    /// <summary>A notch towards the user is one move on.</summary>
    public void Turn(PointerWheelEventArgs e)
    {
        Value = Math.Clamp(Value + wheel.Turn(e), Minimum, Maximum);
        e.Handled = true;
    }

    protected override void OnPointerWheelChanged(PointerWheelEventArgs e) => Turn(e);
}
