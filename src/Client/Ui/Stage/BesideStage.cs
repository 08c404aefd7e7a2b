namespace Mochuan.Client.Ui;

/// <summary>Holds a tip or a menu, which lie outside the stage: it grows with the stage, and stays readable where that is small.</summary>
public sealed class BesideStage : LayoutTransformControl
{
    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        var unit = Stage.GetScale(this) / (TopLevel.GetTopLevel(this)?.RenderScaling ?? 1);
        var growth = Math.Max(1, unit / Stage.SmallestUnit);
        LayoutTransform = new ScaleTransform(growth, growth);
    }
}
