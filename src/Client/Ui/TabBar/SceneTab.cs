namespace Mochuan.Client.Ui;

/// <summary>A tab of the bottom bar.</summary>
/// <param name="Number">What a screen's template calls it: SelectIndex.</param>
public sealed record SceneTab(int Number, string Icon, string Caption, Action Open)
{
    /// <summary>Asked by each new bar, for a tab whose feature decides about its dot. It may answer later, and more than once.</summary>
    public Action<Action<bool>>? ShowDot { get; init; }

    /// <summary>Asked by each new bar, for the count on this tab.</summary>
    public Func<int>? Count { get; init; }
}
