namespace Mochuan.Client.Features.FlyCutter;

/// <summary>Tells of new free cards, and offers to play with one at once.</summary>
public sealed class ItemMgrView(int count, long award) : AwardView(Award.Item("ui://FlyCutter/free-card", StrUtil.GetStr("免费卡"), count), [])
{
    protected override void Bind(Template root)
    {
        base.Bind(root);
        ShowNote(StrUtil.GetStr("免门票玩镰刀乱斗，胜者可得{0}墨币", StringHelper.InUnits(award, 1)));
        var go = root.Child<Button>("extraBtn");
        (go.Content, go.IsVisible) = (StrUtil.GetStr("免费玩"), true);
        root.OnClick("extraBtn", () =>
        {
            Close();
            FlyCutterFields.Match(FlyCutterFieldIds.Double);
        });
    }
}
