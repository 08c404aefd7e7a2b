namespace Mochuan.Client.Features.Shop;

/// <summary>What one tier gets of a privilege: a check mark or a text.</summary>
/// <param name="Help">Empty for none.</param>
public sealed record PrivilegeValue(VipTier Tier, string Text, bool IsCheck = false, string Help = "")
{
    const string Nothing = "----";

    static readonly string[] CheckWords = ["✅", "有", "✔", "✓", "√", "是", "●", "不限次", "支持"];
    static readonly string[] Dashes = ["", "-", "--", "---", Nothing, "—", "——", "/", "无"];

    public bool HasValue => Text != Nothing;

    /// <summary>Takes the detail that names the tier, or else the one at the tier's position.</summary>
    public static PrivilegeValue Read(JsonElement[] details, VipTier tier)
    {
        var place = Array.FindIndex(details, detail => detail.GetJsonInt("privilege_type") == tier.Type);
        var found = details.ElementAtOrDefault(place < 0 ? tier.Type : place);
        var (text, help) = (found.GetJsonString("desc").Trim(), found.GetJsonString("click_desc").Trim());
        var isMarked = found.ValueKind == JsonValueKind.Object && found.TryGetProperty("check_mark", out var mark) && mark.ValueKind == JsonValueKind.True;
        return isMarked || CheckWords.Contains(text)
            ? new(tier, "", IsCheck: true, help)
            : new(tier, Dashes.Contains(text.Replace(" ", "", StringComparison.Ordinal)) ? Nothing : BreakAtComma(text), Help: help);
    }

    static string BreakAtComma(string text)
    {
        var comma = text.Contains('，') ? text.IndexOf('，') : text.IndexOf(',');
        return text.Contains('\n') || comma < 1 || comma == text.Length - 1 ? text : $"{text[..comma]}\n{text[(comma + 1)..].Trim()}";
    }
}
