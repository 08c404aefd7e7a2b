namespace Mochuan.Client.Features.Shop;

/// <summary>The privileges of all tiers side by side.</summary>
/// <param name="privileges">The reply of the comparison page.</param>
public sealed class VipPrivilegeCompareWindow(JsonElement privileges, VipTier highlighted) : SheetView
{
    protected override string TemplateAddress => "ui://VipManage/VipPrivilegeCompareWindow";

    protected override void BindSheet(Template root)
    {
        PrivilegeTable.Show(root.Child<ItemsControl>("header"), [PrivilegeRow.Header(VipTier.Ladder)], highlighted);
        PrivilegeTable.Show(root.Child<ItemsControl>("rows"), [.. PrivilegeRow.Read(privileges, VipTier.Ladder)], highlighted);
    }
}
