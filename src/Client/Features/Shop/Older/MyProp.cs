namespace Mochuan.Client.Features.Shop;

/// <summary>An item's entry whose button "use" gives way to its mark "already_use".</summary>
public sealed class MyProp(Template entry) : Component
{
    public const string Address = "ui://BuyProp/MyProp";

    protected override void OnCreated() => entry.OnClick("use", () =>
    {
        entry.SetGObjectVisble("use", false);
        entry.SetGObjectVisble("already_use", true);
    });
}
