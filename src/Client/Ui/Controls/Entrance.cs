using Avalonia.Animation;
using Avalonia.LogicalTree;

namespace Mochuan.Client.Ui;

/// <summary>Plays an animation once, when a style sets it: Entrance.Fade for the opacity, Entrance.Move for the rest.</summary>
/// <remarks>Style.Animations are set up for every control of the selector's type, whatever its classes: too dear for borders.</remarks>
public sealed class Entrance : AvaloniaObject
{
    public static readonly AttachedProperty<Animation?> FadeProperty = AvaloniaProperty.RegisterAttached<Entrance, Control, Animation?>("Fade");

    public static readonly AttachedProperty<Animation?> MoveProperty = AvaloniaProperty.RegisterAttached<Entrance, Control, Animation?>("Move");

    static Entrance()
    {
        FadeProperty.Changed.AddClassHandler<Control>(Play);
        MoveProperty.Changed.AddClassHandler<Control>(Play);
    }

    public static Animation? GetFade(Control control) => control.GetValue(FadeProperty);

    public static Animation? GetMove(Control control) => control.GetValue(MoveProperty);

    static void Play(Control control, AvaloniaPropertyChangedEventArgs change)
    {
        if (change.NewValue is Animation animation)
            PlayUntilRemoved(control, animation).Forget();
    }

    /// <summary>On a hidden control the animation waits, and the toolkit's clock would keep its closed view for good.</summary>
    static async Task PlayUntilRemoved(Control control, Animation animation)
    {
        using var removal = new CancellationTokenSource();
        control.DetachedFromLogicalTree += Cancel;
        await animation.RunAsync(control, removal.Token);
        control.DetachedFromLogicalTree -= Cancel;

        void Cancel(object? sender, LogicalTreeAttachmentEventArgs e) => removal.Cancel();
    }
}
