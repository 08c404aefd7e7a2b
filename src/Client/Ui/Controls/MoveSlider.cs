using Avalonia.Controls;
using Avalonia.Input;

namespace Mochuan.Client.Ui;

/// <summary>A slider over the moves of a game, for mouse, wheel and keys. A value set by code raises no event.</summary>
public sealed class MoveSlider : Slider
{
    readonly WheelNotches wheel = new();
    bool isBeingSet;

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

    /// <summary>A notch towards the user is one move on.</summary>
    public void Turn(PointerWheelEventArgs e)
    {
        Value = Math.Clamp(Value + wheel.Turn(e), Minimum, Maximum);
        e.Handled = true;
    }

    protected override void OnPointerWheelChanged(PointerWheelEventArgs e) => Turn(e);
}
