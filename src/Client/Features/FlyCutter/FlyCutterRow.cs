using static Mochuan.Rules.FlyCutterFieldIds;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>One fly-cutter field in a list.</summary>
static class FlyCutterRow
{
    public const string Address = "ui://FlyCutter/FieldRow";

    /// <summary>From the lowest stake to the highest; the place is the number of squares that are filled.</summary>
    static readonly int[] Tiers = [Free, Junior, Middle, High];

    public static void Show(Template row, PlayTypeItem.PlayTypeInfo field, bool isLocked, Action pressed)
    {
        var (id, cards) = (field.SceneID, ItemMgrController.Inst.Count);
        row.Say("title", field.TitleDes);
        row.Say("desc", id == Friend ? field.Win : FlyCutterFields.Terms(field));
        row.Say("peoplenum", $"{field.OnlineNum}");
        row.SetGObjectVisble("desc", !AppData.Inst.ThisVersionInReview);
        row.Pages("IsShowPeople").Page = id != Friend && !AppData.Inst.ThisVersionInReview ? 1 : 0;
        row.SetGObjectVisble("people", field.OnlineNum > 0);
        row.Pages("ticket").Page = id == FlyCutterFieldIds.Double && cards > 0 ? 1 : 0;
        row.Child<Label>("ticketCount").Content = StrUtil.GetStr("免费卡{0}张", cards);
        row.Child<Icon>("lock").IsVisible = id == Ranked && isLocked;
        row.Child<Icon>("icon").Kind = id switch { FlyCutterFieldIds.Double => "sickle", Friend => "friends", _ => "knife" };
        row.Child<Border>("tile").Classes.Set("ranked", id == Ranked);
        var (squares, tier) = (row.Child<StackPanel>("tier"), Array.IndexOf(Tiers, id));
        squares.IsVisible = tier >= 0;
        foreach (var (index, square) in squares.Children.Index())
            square.Opacity = index < tier ? 1 : 0.25;
        row.OnClick("Field", pressed);
    }
}
