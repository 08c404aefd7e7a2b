using Avalonia.Controls;
using Avalonia.Input;

namespace Mochuan.Client.Ui;

/// <summary>A slider over the moves of a game, for mouse, wheel and keys. A value set by code raises no event.</summary>
public sealed class MoveSlider : Slider
{
    bool isBeingSet;
    double wheel;

    public MoveSlider()
    {
        (Maximum, TickFrequency, IsSnapToTickEnabled, SmallChange, LargeChange) = (0, 1, true, 1, 10);
        ValueChanged += (_, _) =>
        {
            if (!isBeingSet)
                Moved?.Invoke((int)Math.Round(Value));
        };
    }

    /// <summary>The user has gone to this move.</summary>
    public event Action<int>? Moved;

    protected override Type StyleKeyOverride => typeof(Slider);

    public void Show(double move, double lastMove)
    {
        isBeingSet = true;
        Maximum = lastMove;
        Value = move;
        isBeingSet = false;
    }

    /// <summary>A notch towards the user is one move on. A touch pad sends parts of a notch, which add up.</summary>
    public void Turn(PointerWheelEventArgs e)
    {
        wheel -= e.Delta.Y;
        var notches = Math.Truncate(wheel);
        wheel -= notches;
        Value = Math.Clamp(Value + notches, Minimum, Maximum);
        e.Handled = true;
    }

    protected override void OnPointerWheelChanged(PointerWheelEventArgs e) => Turn(e);
}
