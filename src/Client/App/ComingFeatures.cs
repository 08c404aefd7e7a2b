using System.Collections.Frozen;
using Avalonia.Controls;

namespace Mochuan.Client.App;

/// <summary>Features whose buttons are there before them: a tap says so. Whoever builds one takes its buttons out of the table.</summary>
public static class ComingFeatures
{
    /// <summary>By the names that the buttons have in their templates.</summary>
    static readonly FrozenSet<string> buttons = new[]
    {
        "Search",
        "friendsBtn",
        "ChatButton",
        "addQivMoney",
        "JiPuButton",
        "AiButton",
        "setBtn",
        "shopBtn",
        "AwardAll",
    }.ToFrozenSet();

    public static void Bind(Template root)
    {
        foreach (var button in buttons.Where(name => root.Find<Button>(name) != null))
            root.OnClick(button, Announce);
    }

    public static void Announce() => Tips.Show(StrUtil.GetStr("这项功能正在准备中，敬请期待"));
}
