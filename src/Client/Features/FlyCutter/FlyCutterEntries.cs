using home_page_svr;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>The play-mode screen's short cuts to the ranked field and the double field.</summary>
sealed class FlyCutterEntries(Template entries) : Component
{
    readonly ItemMgrController cards = ItemMgrController.Inst;

    protected override void OnCreated()
    {
        entries.OnClick("ZodEreButton", () => FlyCutterFields.Match(FlyCutterFieldIds.Ranked));
        entries.OnClick("doublefly", () => FlyCutterFields.Match(FlyCutterFieldIds.Double));
        this.Listen(eEventType.NEW_HALL_ALL_FIELD_INFO_NETWORK_RSP, _ => Show());
        cards.ActionMultiFreeCount += Show;
        WhenDestroyed(() => cards.ActionMultiFreeCount -= Show);
        Show();
        cards.GetMultiFreeRequest();
        cards.ObtainMultiFreeRequest(closed: () => entries.Stamp("ticket"));
    }

    /// <summary>The server says which of the two entries comes first.</summary>
    protected override async void OnStarted()
    {
        if (await MainPageService.Inst.FieldSelectionPageCfgRequest(this) is { Reply.bottom_show_type: (int)SelectionPageBottomType.SelectionPageBottomLuanDou })
            entries.Child<UniformGrid>("cards").Children.Move(1, 0);
    }

    void Show()
    {
        var (hasRanked, hasDouble) = (ShowEntry("ZodEreButton", "ranked", FlyCutterFieldIds.Ranked), ShowEntry("doublefly", "double", FlyCutterFieldIds.Double));
        entries.IsVisible = hasRanked || hasDouble;
        if (cards.Count == 0)
            return;
        // A card saves the fee alone: what can be lost stays in sight.
        entries.Child<TextBlock>("doubleDesc").Text += $"\n{StrUtil.GetStr("免费卡{0}张", cards.Count)}";
        ShowFoot("double", "coin", StrUtil.GetStr("胜者可得{0}", StringHelper.InUnits(cards.Award, 0)));
    }

    /// <summary>False for a field that is not offered.</summary>
    bool ShowEntry(string button, string prefix, int id)
    {
        var field = FlyCutterFields.All.Find(entry => entry.SceneID == id);
        entries.Child<Button>(button).IsVisible = field is not null;
        if (field is null)
            return false;
        entries.Say(prefix + "Title", field.TitleDes);
        entries.Say(prefix + "Desc", FlyCutterFields.Terms(field));
        ShowFoot(prefix, "person", field.OnlineNum > 0 ? $"{field.OnlineNum}" : "");
        return true;
    }

    void ShowFoot(string prefix, string icon, string text)
    {
        var foot = entries.Child<IconText>(prefix + "People");
        (foot.Kind, foot.Text, foot.IsVisible) = (icon, text, text.Length > 0);
        foot.Classes.Set("brass", icon == "coin");
    }
}
