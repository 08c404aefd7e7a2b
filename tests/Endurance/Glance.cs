using Avalonia.VisualTree;
using Mochuan.Client.Ui.Dialogs;

namespace Mochuan.Tests.Endurance;

/// <summary>What the user saw before he pressed a button: beside it stands out what has come of the press.</summary>
sealed class Glance(Stage stage)
{
    readonly List<TextBlock> toasts = [.. Parts<TextBlock>(stage.Toasts)];
    readonly List<TextBlock> claims = [.. Claims(stage)];
    readonly List<Button> usable = [.. Parts<Button>(stage).Where(button => button.IsEffectivelyEnabled)];
    readonly string texts = Texts(stage);

    public List<StageView> Views { get; } = ViewsOn(stage);

    public static List<StageView> ViewsOn(Stage stage) => [.. stage.Layers.Where(layer => layer.IsVisible).Select(layer => layer.Tag).OfType<StageView>()];

    public static IEnumerable<T> Parts<T>(Control inside) where T : Control =>
        inside.GetVisualDescendants().OfType<T>().Where(part => part.IsEffectivelyVisible);

    /// <summary>The page offers to ask again.</summary>
    public static bool OffersRetry(Stage stage) => Parts<Button>(stage).Any(button => button.Name == "retry");

    /// <summary>The user has been told something.</summary>
    /// <param name="isAnswered">The page itself may say it, too.</param>
    public bool IsTold(bool isAnswered) => OffersRetry(stage) || Parts<TextBlock>(stage.Toasts).Except(toasts).Any()
        || ViewsOn(stage).Except(Views).Any(view => view is not BusyWindow) || (isAnswered && Texts(stage) != texts);

    /// <summary>What the user waits for now, and did not before.</summary>
    /// <param name="hasAsked">Otherwise a button has been disabled for another reason.</param>
    public IEnumerable<string> Waits(bool hasAsked)
    {
        var top = stage.Layers.Last(layer => layer.IsVisible && layer.Tag is StageView);
        var grey = !hasAsked || OffersRetry(stage) ? [] : usable.Where(button => button.IsAttachedToVisualTree() && button.IsEffectivelyVisible && !button.IsEffectivelyEnabled);
        return ViewsOn(stage).OfType<BusyWindow>().Select(view => view.GetType().Name)
            .Concat(Parts<TextBlock>(top).Where(text => text.Name == "loading").Select(text => text.Text!))
            .Concat(grey.Select(button => $"the grey button {button.Name ?? button.Content}"));
    }

    /// <summary>A list that says that it is empty, and did not before.</summary>
    public string? NewClaim() => Claims(stage).Except(claims).FirstOrDefault()?.Text;

    static IEnumerable<TextBlock> Claims(Stage stage) => Parts<TextBlock>(stage).Where(text => text.Name == "emptyText");

    static string Texts(Stage stage) => string.Join('\n', Parts<TextBlock>(stage).Select(text => text.Text));
}
