namespace Mochuan.Client.Features.Shop;

/// <summary>Draws the comparison of tiers.</summary>
static class PrivilegeTable
{
    public static void Show(ItemsControl list, IReadOnlyList<PrivilegeRow> rows, VipTier highlighted) =>
        list.RefillRows(rows, "ui://VipManage/PrivilegeRow", (view, row) =>
        {
            view.Pages("rowType").Page = row.IsHeader ? 1 : 0;
            view.Say("name", row.Name);
            view.SetGObjectVisble("clickTip", false);
            var cells = view.Child<Panel>("cells").Children;
            // The first cell is the name. All rows of a list have the same number of values.
            foreach (var (index, value) in row.Values.Index())
            {
                if (cells.Count == index + 1)
                    cells.Add(Template.Load("ui://VipManage/PrivilegeCell"));
                ShowCell((Template)cells[index + 1], value, value.Tier == highlighted, () => ToggleHelp(view, value.Help));
            }
        });

    static void ShowCell(Template cell, PrivilegeValue value, bool isHighlighted, Action helpTapped)
    {
        cell.Pages("current").Page = isHighlighted ? 1 : 0;
        cell.Say("title", value.Text);
        cell.SetGObjectVisble("check", value.IsCheck);
        cell.SetGObjectVisble("help", value.Help.Length > 0);
        cell.OnClick("help", helpTapped);
    }

    /// <summary>The explanation unfolds under its row.</summary>
    static void ToggleHelp(Template row, string help)
    {
        var (tip, text) = (row.Child<Border>("clickTip"), row.Child<TextBlock>("tipText"));
        tip.IsVisible = !tip.IsVisible || text.Text != help;
        text.Text = help;
    }
}
