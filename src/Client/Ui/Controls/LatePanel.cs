using Avalonia.LogicalTree;

namespace Mochuan.Client.Ui;

/// <summary>For what a screen shows only at times. The toolkit styles hidden controls too: what a hidden panel holds stays out of its sight until it is shown.</summary>
public class LatePanel : Panel
{
    protected override Type StyleKeyOverride => typeof(Panel);

    protected override void OnAttachedToLogicalTree(LogicalTreeAttachmentEventArgs e)
    {
        base.OnAttachedToLogicalTree(e);
        if (!IsVisible)
            LogicalChildren.Clear();
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == IsVisibleProperty && IsVisible && LogicalChildren.Count == 0)
            LogicalChildren.AddRange(Children);
    }
}
