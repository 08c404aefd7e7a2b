namespace Mochuan.Client.Ui;

/// <summary>A count on a small seal; none is shown for 0.</summary>
public sealed class Badge : Label
{
    const int Most = 99;

    public Badge()
    {
        Classes.Add("badge");
        IsHitTestVisible = false;
        Count = 0;
    }

    public long Count
    {
        get;
        set
        {
            field = value;
            Content = $"{Math.Min(value, Most)}";
            if (value > 0)
                ClearValue(IsVisibleProperty);
            else
                IsVisible = false;
        }
    }

    protected override Type StyleKeyOverride => typeof(Label);
}
