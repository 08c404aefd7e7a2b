using Avalonia.Controls.Presenters;

namespace Mochuan.Client.Ui;

/// <summary>How far down something is seen to reach, when its layout takes all the height there is.</summary>
static class PageEnd
{
    public static double Of(Control part) => part switch
    {
        { IsVisible: false } or River or UI_FSceneBottom => 0,
        ScrollViewer list => list.Bounds.Top + Math.Min(list.Bounds.Height, list.Extent.Height),
        Border { Background: not null } => part.Bounds.Bottom,
        Panel or Decorator or UserControl or ContentPresenter =>
            part.Bounds.Top + part.GetVisualChildren().OfType<Control>().Select(Of).DefaultIfEmpty().Max(),
        _ => part.Bounds.Bottom,
    };
}
