using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.VisualTree;

namespace Mochuan.Client.Ui;

/// <summary>One screen or window on the stage, with focus marks of its own so that none shines through from below.</summary>
public sealed class StageLayer : Decorator
{
    readonly Stage stage;
    IInputElement? focusBefore;

    internal StageLayer(Stage stage, Control content, WindowLevel level, bool modal, double dimming)
    {
        this.stage = stage;
        Level = level;
        Modal = modal;
        Dimming = dimming;
        Child = new VisualLayerManager { Child = content };
        KeyboardNavigation.SetTabNavigation(this, KeyboardNavigationMode.Cycle);
    }

    public WindowLevel Level { get; }

    /// <summary>Nothing below takes taps or keys while this is shown.</summary>
    public bool Modal { get; }

    /// <summary>How dark everything below gets, 0 to 1. Counts only for the topmost modal layer.</summary>
    public double Dimming { get; }

    /// <summary>A tap beside a modal window, on the dimmed ground.</summary>
    public event Action? TappedOutside;

    /// <summary>Shown or hidden; a hidden layer keeps its place and dims nothing.</summary>
    public bool Shown
    {
        get => IsVisible;
        set
        {
            var hadFocus = IsKeyboardFocusWithin;
            if (!value)
                stage.FadeOut(this);
            IsVisible = value;
            stage.Dim();
            if (hadFocus && !value)
                GiveFocusBack();
        }
    }

    /// <summary>The window came while the player was writing something.</summary>
    public bool InterruptsTyping => focusBefore is TextBox { Text.Length: > 0 };

    /// <summary>Whether a field or a button has the focus when the window opens.</summary>
    public bool AnswersToEnter { get; set; } = true;

    public void BringToTop() => stage.BringToTop(this);

    /// <summary>Takes the layer off the stage; once is enough, more does no harm.</summary>
    public void Close() => stage.Close(this);

    internal void OnTappedOutside() => TappedOutside?.Invoke();

    internal void TakeFocus(IFocusManager? focus)
    {
        if (focus?.GetFocusedElement() is Visual focused && !this.IsVisualAncestorOf(focused))
            focusBefore = (IInputElement)focused;
        Focusable = true;
        FocusAdorner = null;
        Loaded += FocusFirst;
    }

    internal void GiveFocusBack() => focusBefore?.Focus();

    /// <summary>Enter answers a dialog at once: its field, or else its primary or its only button, has the focus when it opens.</summary>
    void FocusFirst(object? sender, RoutedEventArgs e)
    {
        Loaded -= FocusFirst;
        var usable = this.GetVisualDescendants().OfType<Control>()
            .Where(part => part is { Focusable: true, IsEffectivelyVisible: true, IsEffectivelyEnabled: true })
            .ToList();
        var first = usable.Find(part => part is TextBox)
            ?? usable.Find(part => part is Button && (part.Classes.Contains("primary") || usable.Count == 1));
        (AnswersToEnter && first != null ? first : this).Focus();
    }
}
