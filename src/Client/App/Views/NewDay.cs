namespace Mochuan.Client.App;

/// <summary>What is counted by the day begins anew at midnight, also on a page that stays open.</summary>
static class NewDay
{
    const double SecondsBetweenLooks = 5;

    public static void EachDay(this Component page, Action act)
    {
        var shown = page.World.Today;
        page.Repeat(SecondsBetweenLooks, SecondsBetweenLooks, () =>
        {
            if (page.World.Today == shown)
                return;
            shown = page.World.Today;
            act();
        });
    }
}
