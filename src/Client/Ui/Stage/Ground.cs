namespace Mochuan.Client.Ui;

/// <summary>
/// The paper of the topmost page, over the whole stage: a wider page may lie below it.
/// The river runs in its margins, and below those of its parts that end early.
/// </summary>
sealed class Ground : Border
{
    readonly River river = new() { Course = "margins" };

    public Ground() => Child = river;

    /// <param name="page">The topmost page that does not stand beside the board of another; null when there is none.</param>
    /// <param name="hasRiver">No board is shown, and there are margins.</param>
    internal void LieBelow(StageLayer? page, bool hasRiver)
    {
        IsVisible = Stage.GetUnitsWide(this) > Stage.Units.Width;
        river.IsVisible = hasRiver && page is not { HasOwnRiver: true };
        river.Shores = page is null ? [] : [.. page.Shores];
        page?.ShowsGround = river.IsVisible;
        if (page?.Parent is not Panel { Children: var layers })
            return;
        // The scrim stays above, to take the clicks beside a modal page.
        var (from, below) = (layers.IndexOf(this), layers.IndexOf(page));
        if (layers[below - 1] is Scrim)
            below--;
        if (from != below - 1)
            layers.Move(from, from < below ? below - 1 : below);
    }
}
