using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.Layout;
using Avalonia.Media;
using Avalonia.Threading;
using Avalonia.VisualTree;

namespace Mochuan.Client.Ui;

/// <summary>The one surface of the client: 720 x 1440 units, scaled as a whole into the window and centred.</summary>
public sealed class Stage : Decorator
{
    public static readonly Size Units = new(720, 1440);

    /// <summary>Device pixels per unit. Inherited, so that whoever keeps pictures at the size in use hears of a change.</summary>
    public static readonly AttachedProperty<double> ScaleProperty =
        AvaloniaProperty.RegisterAttached<Stage, Visual, double>("Scale", 1, inherits: true);

    /// <summary>The user has asked the system for less motion: only fades remain. Inherited, for styles and for whoever moves by code.</summary>
    public static readonly AttachedProperty<bool> IsCalmProperty =
        AvaloniaProperty.RegisterAttached<Stage, Visual, bool>("IsCalm", inherits: true);

    readonly Panel sheet = new() { Width = Units.Width, Height = Units.Height, ClipToBounds = true };
    readonly Border dimming = new() { Classes = { "dimming" }, IsHitTestVisible = false, Opacity = 0 };
    readonly Border mask = new() { Background = Brushes.Transparent, IsVisible = false, ZIndex = 1 };
    TopLevel? window;
    DispatcherOperation? escapeRelease;
    bool isEscapeHeld;

    /// <summary>The screen or window that got the first click of the latest series.</summary>
    StageLayer? clicked;

    public Stage()
    {
        // Rounding knows nothing of the scale: it would make every 1.5 wide border 2 wide.
        UseLayoutRounding = false;
        sheet.RenderTransformOrigin = RelativePoint.TopLeft;
        sheet.Children.AddRange([dimming, mask, Toasts]);
        dimming.PointerPressed += (_, e) =>
        {
            e.Handled = true;
            TopModal?.OnTappedOutside();
        };
        AddHandler(PointerPressedEvent, KeepDoubleClickTogether, RoutingStrategies.Tunnel);
        Child = sheet;
    }

    /// <summary>The back key: Escape that nothing focused had a use for.</summary>
    public event Action? BackKey;

    /// <summary>For what goes away with the back key without using it up.</summary>
    public event Action? BeforeBackKey;

    /// <summary>Screens and windows from the lowest to the topmost.</summary>
    public IEnumerable<StageLayer> Layers => sheet.Children.OfType<StageLayer>();

    /// <summary>Short messages above everything; they take no taps.</summary>
    public Panel Toasts { get; } = new() { IsHitTestVisible = false, ZIndex = 2 };

    /// <summary>While set, nothing on the stage takes taps.</summary>
    public bool Masked
    {
        get => mask.IsVisible;
        set => mask.IsVisible = value;
    }

    StageLayer? TopModal => Layers.LastOrDefault(layer => layer is { Modal: true, IsVisible: true });

    public static double GetScale(Visual visual) => visual.GetValue(ScaleProperty);

    public static bool GetIsCalm(Visual visual) => visual.GetValue(IsCalmProperty);

    /// <summary>Puts a screen or window on top of its level.</summary>
    public StageLayer Show(Control content, WindowLevel level, bool modal = false, double dimming = 0.5)
    {
        var layer = new StageLayer(this, content, level, modal, dimming);
        // The first screen is simply there when the window opens.
        if (Layers.Any())
            layer.Classes.Add(level == WindowLevel.Scene ? "rising" : "opening");
        sheet.Children.Insert(PlaceAbove(level), layer);
        Dim();
        if (modal)
            layer.TakeFocus(window?.FocusManager);
        return layer;
    }

    internal void BringToTop(StageLayer layer)
    {
        sheet.Children.Remove(layer);
        sheet.Children.Insert(PlaceAbove(layer.Level), layer);
        Dim();
        if (layer is { Modal: true, IsVisible: true })
            layer.TakeFocus(window?.FocusManager);
    }

    internal void Close(StageLayer layer)
    {
        var wasTop = layer == TopModal;
        FadeOut(layer);
        if (!sheet.Children.Remove(layer))
            return;
        Dim();
        if (wasTop)
            layer.GiveFocusBack();
    }

    /// <summary>A window is gone at once, for taps and keys as for the code. What the eye sees leaving is its picture.</summary>
    internal void FadeOut(StageLayer layer)
    {
        if (window is { IsVisible: true } && layer is { Level: > WindowLevel.Scene, IsVisible: true, IsLoaded: true } && sheet.Children.IndexOf(layer) is >= 0 and var place)
            Afterimage.Leave(layer, sheet, place);
    }

    /// <summary>There is one dimming layer; it lies right below the topmost modal window.</summary>
    internal void Dim()
    {
        var top = TopModal;
        dimming.IsHitTestVisible = top != null;
        if (top != null)
        {
            var (from, below) = (sheet.Children.IndexOf(dimming), sheet.Children.IndexOf(top));
            sheet.Children.Move(from, from < below ? below - 1 : below);
            // A new place in the order alone does not redraw the window that now lies below it.
            dimming.InvalidateVisual();
        }
        dimming.Opacity = top?.Dimming ?? 0;
    }

    int PlaceAbove(WindowLevel level)
    {
        var above = sheet.Children.OfType<StageLayer>().FirstOrDefault(layer => layer.Level > level);
        return above == null ? sheet.Children.Count : sheet.Children.IndexOf(above);
    }

    /// <summary>Keys are heard where the window hears them: often nothing on the stage has the focus.</summary>
    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        window = TopLevel.GetTopLevel(this);
        window?.KeyDown += OnWindowKeyDown;
        window?.KeyUp += OnWindowKeyUp;
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        window?.KeyDown -= OnWindowKeyDown;
        window?.KeyUp -= OnWindowKeyUp;
        base.OnDetachedFromVisualTree(e);
    }

    /// <summary>The first click may have closed a dialog or opened a screen: the second must not play a stone on what lies there now.</summary>
    void KeepDoubleClickTogether(object? sender, PointerPressedEventArgs e)
    {
        var layer = (e.Source as Visual).FindAncestorOfType<StageLayer>(includeSelf: true);
        if (e.ClickCount == 1)
            clicked = layer;
        else if (layer != clicked)
            e.Handled = true;
    }

    void OnWindowKeyDown(object? sender, KeyEventArgs e)
    {
        if (e.Key != Key.Escape)
            return;
        // Held down, the key would close one window after the other.
        var isRepeated = isEscapeHeld;
        isEscapeHeld = true;
        escapeRelease?.Abort();
        if (e.Handled || isRepeated)
            return;
        e.Handled = true;
        BeforeBackKey?.Invoke();
        BackKey?.Invoke();
    }

    /// <summary>X11 repeats a held key as a release with a press right behind it: a release counts once nothing has followed.</summary>
    void OnWindowKeyUp(object? sender, KeyEventArgs e)
    {
        if (e.Key == Key.Escape)
            escapeRelease = Dispatcher.UIThread.InvokeAsync(() => { isEscapeHeld = false; }, DispatcherPriority.Background);
    }

    protected override Size MeasureOverride(Size availableSize)
    {
        sheet.Measure(Units);
        return new Size(
            double.IsInfinity(availableSize.Width) ? Units.Width : availableSize.Width,
            double.IsInfinity(availableSize.Height) ? Units.Height : availableSize.Height);
    }

    protected override Size ArrangeOverride(Size finalSize)
    {
        var scale = Math.Min(finalSize.Width / Units.Width, finalSize.Height / Units.Height);
        sheet.RenderTransform = new MatrixTransform(Matrix.CreateScale(scale, scale));
        sheet.Arrange(new Rect(
            (finalSize.Width - Units.Width * scale) / 2,
            (finalSize.Height - Units.Height * scale) / 2,
            Units.Width,
            Units.Height));
        SetValue(ScaleProperty, scale * (TopLevel.GetTopLevel(this)?.RenderScaling ?? 1));
        return finalSize;
    }
}
