namespace Mochuan.Client.Ui;

/// <summary>
/// The one window for all that is received: a main award above, others in tiles below; either may be missing.
/// A window with more to do, such as collecting first, derives from it and uses the template's "detail" and "extraBtn".
/// </summary>
public class AwardView(Award? main, IReadOnlyList<Award> others) : FGUIWindowBaseView
{
    const int MostColumns = 5;
    const double RowWidth = 512, LargestTile = 116, TileGap = 16;

    /// <summary>In the interface language; without one the window congratulates.</summary>
    public string? Title { get; set; }

    /// <summary>A line below the awards that says what they are for.</summary>
    public string? Note { get; init; }

    /// <summary>The window closes by itself after so long.</summary>
    public double? AutoCloseSeconds { get; init; }

    public bool IsSilent { get; init; }

    /// <summary>Runs once, after the window has closed.</summary>
    public Action? OnClosed { get; init; }

    protected override string TemplateAddress => "ui://CommonRes/Award";

    public static void Show(Award? main, params IReadOnlyList<Award> others) => new AwardView(main, others).Open();

    /// <summary>Whoever has gone on to another page reads there what he has got.</summary>
    public void Open()
    {
        if (AppUIManager.Inst.IsWaitedFor)
            AppUIManager.Inst.OpenFGUIByWindow(this);
        else
            Tips.Show(StringHelper.Dotted([StrUtil.GetStr("恭喜获得"), .. others.Prepend(main).OfType<Award>().Select(award => $"{award.Name} {award.Amount}".TrimEnd())]));
    }

    /// <summary>Rows are filled evenly: six tiles stand three and three.</summary>
    static int Columns(int tiles)
    {
        var rows = Math.Max(1, (tiles + MostColumns - 1) / MostColumns);
        return (tiles + rows - 1) / rows;
    }

    protected override void Bind(Template root)
    {
        if (Title is not null)
            root.Say("title", Title);
        if (Note is not null)
            ShowNote(Note);
        ShowAwards(main, others);
        // A toast, such as the one for a game's end, would lie on the button.
        Msgs.Inst.Fire(eEventType.TIP_CLOSE);
        root.OnClick("confirmBtn", Confirm);
        if (AutoCloseSeconds is { } seconds)
            Delay(seconds, Expire);
        if (!IsSilent && XmlSetting.Inst.m_AnimationAudio)
            ShareSounds.Inst.PlaySound(GameResPath.TaskResult);
    }

    /// <summary>The primary button.</summary>
    protected virtual void Confirm() => Close();

    protected void ShowNote(string text)
    {
        var note = Root.Child<TextBlock>("note");
        (note.Text, note.IsVisible) = (text, true);
    }

    protected void ShowAwards(Award? first, IReadOnlyList<Award> rest)
    {
        Root.Pages("main").Page = first is null ? 0 : first.Amount.Length > 0 ? 1 : 2;
        Root.Pages("others").Page = rest.Count > 0 ? 1 : 0;
        Root.Child<Picture>("icon").Address = first?.Picture ?? "";
        Root.Say("amount", first?.Amount);
        Root.Say("desc", first?.Name);
        var unit = Root.Child<TextBlock>("unit");
        unit.Text = first?.Name;
        unit.Classes.Set("brass", first?.IsCoins == true);

        var columns = Math.Max(1, Columns(rest.Count));
        var place = Math.Min(LargestTile + TileGap, Math.Floor((RowWidth + TileGap) / columns));
        var tiles = Root.Child<ItemsControl>("rewardList");
        tiles.Width = place * columns;
        tiles.ShowRows(rest, "ui://CommonRes/AwardTile", (tile, award) =>
        {
            tile.Width = place;
            tile.Pages("small").Page = place < LargestTile ? 1 : 0;
            tile.Child<Border>("tile").Height = tile.Child<Border>("tile").Width = place - TileGap;
            tile.Child<Picture>("picture").Address = award.Picture;
            tile.Say("name", award.Name);
            tile.Say("count", award.Amount);
        });
    }

    protected override void OnDestroyed() => OnClosed?.Invoke();
}
