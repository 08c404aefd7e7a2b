namespace Mochuan.Client.Features.Shop;

/// <summary>A line of the table that compares the tiers.</summary>
public sealed record PrivilegeRow(string Name, IReadOnlyList<PrivilegeValue> Values, bool IsHeader = false)
{
    public static PrivilegeRow Header(IEnumerable<VipTier> columns) =>
        new(StrUtil.GetStr("权益"), [.. columns.Select(tier => new PrivilegeValue(tier, StrUtil.GetStr(tier.Title)))], IsHeader: true);

    public static IEnumerable<PrivilegeRow> Read(JsonElement reply, IReadOnlyList<VipTier> columns) =>
        from privilege in reply.GetJsonList("privilege_compare")
        where privilege.ValueKind == JsonValueKind.Object
        select new PrivilegeRow(
            FormatPrivilegeName(privilege.GetJsonString("privilege_name").Trim()),
            [.. columns.Select(tier => PrivilegeValue.Read(privilege.GetJsonList("privilege_detail"), tier))]);

    /// <summary>A remark in brackets, or what follows a slash, goes to a second line.</summary>
    static string FormatPrivilegeName(string name) =>
        name.Contains('\n') ? name
        : name.IndexOf('（') is > 0 and var bracket && name.EndsWith('）') ? name.Insert(bracket, "\n")
        : name.IndexOf('/') is > 0 and var slash ? $"{name[..slash]}\n{name[(slash + 1)..]}"
        : name;
}
