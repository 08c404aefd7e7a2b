namespace Mochuan.Client.Ui;

/// <summary>A slider that is set by events of the bus and fires the player's changes there, but not those that were set.</summary>
public sealed class SliderWidget : Slider
{
    bool isBeingSet;

    public SliderType CurSliderType { get; set; }

    protected override Type StyleKeyOverride => typeof(Slider);

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Msgs.Inst.Reg(eEventType.LIVE_FUNCTION_WIDGET_SLIDER_SET_VALUE, OnSetValue);
        ValueChanged += OnSliderValueChanged;
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        ValueChanged -= OnSliderValueChanged;
        Msgs.Inst.UnReg(eEventType.LIVE_FUNCTION_WIDGET_SLIDER_SET_VALUE, OnSetValue);
        base.OnDetachedFromVisualTree(e);
    }

    void OnSetValue(object[] data)
    {
        if (data is not [SliderEvent wanted] || wanted.Type != CurSliderType)
            return;
        isBeingSet = true;
        Value = wanted.Value;
        isBeingSet = false;
    }

    void OnSliderValueChanged(object? sender, RangeBaseValueChangedEventArgs e)
    {
        if (isBeingSet)
            return;
        var moved = new SliderEvent(CurSliderType, Value);
        Msgs.Inst.Fire(eEventType.LIVE_FUNCTION_WIDGET_SLIDER_ON_VALUE_CHANGED, moved);
        Msgs.Inst.Fire(eEventType.RECORD_FUNCTION_WIDGET_SLIDER_ON_VALUE_CHANGED, moved);
    }
}
