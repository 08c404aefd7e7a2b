namespace Mochuan.Client.Ui;

/// <summary>A slider over whole steps, for dragging and keys. The wheel passes over it and scrolls the page. A value set by code raises no event.</summary>
public class StepSlider : Slider
{
    bool isBeingSet;

    public StepSlider()
    {
        (Maximum, TickFrequency, IsSnapToTickEnabled, SmallChange, LargeChange) = (0, 1, true, 1, 10);
        ValueChanged += (_, _) =>
        {
            if (!isBeingSet)
                Moved?.Invoke((int)Math.Round(Value));
        };
    }

    /// <summary>The user has gone to this step.</summary>
    public event Action<int>? Moved;

    protected sealed override Type StyleKeyOverride => typeof(Slider);

    public void Show(double step, double lastStep)
    {
        isBeingSet = true;
        Maximum = lastStep;
        Value = step;
        isBeingSet = false;
    }
}
