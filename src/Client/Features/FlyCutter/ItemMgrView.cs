using Avalonia.Controls;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>Tells of new free cards, and offers to play with one at once.</summary>
public sealed class ItemMgrView(int count, long award) : AwardView(Award.Item("ui://FlyCutter/free-card", StrUtil.GetStr("免费卡"), count), [])
{
    protected override void Bind(Template root)
    {
        base.Bind(root);
        var (note, go) = (root.Child<TextBlock>("note"), root.Child<Button>("extraBtn"));
        note.Text = StrUtil.GetStr("免门票玩飞刀翻倍，胜者可得{0}墨币", Guess.GuessData.getwan(award));
        go.Content = StrUtil.GetStr("免费玩");
        note.IsVisible = go.IsVisible = true;
        root.OnClick("extraBtn", () =>
        {
            Close();
            FlyCutterFields.Match(FlyCutterFields.Double);
        });
    }
}
