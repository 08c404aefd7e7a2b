namespace Mochuan.Client.Ui;

/// <summary>Makes a list just so high that it cuts no line in half; what is left of the height stays free below it.</summary>
public sealed class WholeLines : Decorator
{
    public double LineHeight { get; set; } = 1;

    protected override Size MeasureOverride(Size availableSize) => base.MeasureOverride(Whole(availableSize));

    protected override Size ArrangeOverride(Size finalSize)
    {
        base.ArrangeOverride(Whole(finalSize));
        return finalSize;
    }

    Size Whole(Size size) => size.WithHeight(Math.Floor(size.Height / LineHeight) * LineHeight);
}
