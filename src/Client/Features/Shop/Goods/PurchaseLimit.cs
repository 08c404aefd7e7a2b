namespace Mochuan.Client.Features.Shop;

/// <summary>How many a user may buy in a period, and has bought.</summary>
public sealed record PurchaseLimit(string Label, int Used, int Most)
{
    public int Left => Math.Max(0, Most - Used);

    public string Text => $"{StrUtil.GetStr(Label)} {Used}/{Most}";
}
