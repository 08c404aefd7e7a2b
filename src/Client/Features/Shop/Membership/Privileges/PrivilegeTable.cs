using Avalonia.Controls;

namespace Mochuan.Client.Features.Shop;

/// <summary>Draws the comparison of tiers.</summary>
static class PrivilegeTable
{
    public static void Show(ItemsControl list, IReadOnlyList<PrivilegeRow> rows, VipTier highlighted) =>
        list.ShowRows(rows, "ui://VipManage/PrivilegeRow", (view, row) =>
        {
            view.Pages("rowType").Page = row.IsHeader ? 1 : 0;
            view.Child<TextBlock>("name").Text = row.Name;
            view.SetGObjectVisble("clickTip", false);
            var cells = view.Child<Panel>("cells").Children;
            cells.RemoveRange(1, cells.Count - 1);
            cells.AddRange(row.Values.Select(value => Cell(value, value.Tier == highlighted, () => ToggleHelp(view, value.Help))));
        });

    static Template Cell(PrivilegeValue value, bool isHighlighted, Action helpTapped)
    {
        var cell = Template.Load("ui://VipManage/PrivilegeCell");
        cell.Pages("current").Page = isHighlighted ? 1 : 0;
        cell.Child<TextBlock>("title").Text = value.Text;
        cell.SetGObjectVisble("check", value.IsCheck);
        cell.SetGObjectVisble("help", value.Help.Length > 0);
        cell.OnClick("help", helpTapped);
        return cell;
    }

    /// <summary>The explanation unfolds under its row.</summary>
    static void ToggleHelp(Template row, string help)
    {
        var (tip, text) = (row.Child<Border>("clickTip"), row.Child<TextBlock>("tipText"));
        tip.IsVisible = !tip.IsVisible || text.Text != help;
        text.Text = help;
    }
}
