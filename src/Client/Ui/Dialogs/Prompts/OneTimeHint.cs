namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Points at a place of the screen, once per installation. Any tap closes it.</summary>
public sealed class OneTimeHint(Point place, string text) : FGUIWindowBaseView
{
    /// <summary>The preference that holds the last day on which a hint was due.</summary>
    public const string LastDay = "OneTimeHint_LastDay";

    const double Edge = 12;

    /// <summary>The card of a place at the column's edge, or outside of it, begins so far to the left of the place.</summary>
    const double LeastReach = 76;

    const string Opened = "opened";

    public override double alphaModalLayer => 0;

    protected override string TemplateAddress => "ui://AlertIosMode/QianyiTips";

    /// <summary>New players have enough to look at: the first day has no hint, and each later day has one at most.</summary>
    public static void Show(string preference, Point place, string text)
    {
        var (preferences, today) = (World.Current.Preferences, World.Current.Today.ToString("O"));
        var lastDay = preferences.GetText(LastDay);
        if (preferences.GetText(preference) == Opened || lastDay == today)
            return;
        preferences.SetText(LastDay, today);
        if (lastDay == "")
            return;
        preferences.SetText(preference, Opened);
        AppUIManager.Inst.OpenFGUIByWindow(new OneTimeHint(place, text));
    }

    protected override void Bind(Template root)
    {
        root.Say("content", StrUtil.GetStr(text));
        root.OnClick("maskG", Close);
        root.OnClick("contentGroup", Close);
        root.OnClick("btnKnow", Close);

        // The card hangs below the place, or stands above it in the lower half, and never leaves the column, unless the place does.
        var card = root.Child<Border>("contentGroup");
        var stageHeight = Stage.GetUnitsHigh(AppUIManager.Inst.Stage);
        var isAbove = place.Y > stageHeight / 2;
        root.Pages("above").Page = isAbove ? 1 : 0;
        var left = Math.Clamp(place.X - card.Width / 2, Math.Min(Edge, place.X - LeastReach), Stage.Units.Width - card.Width - Edge);
        root.Child<Panel>("bubble").Margin = isAbove ? new(left, 0, 0, stageHeight - place.Y) : new(left, place.Y, 0, 0);
        root.Child<Control>("fansile").Margin = new(Math.Clamp(place.X - left - 10, 12, card.Width - 32), 4, 0, 4);
    }
}
