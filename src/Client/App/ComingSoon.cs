using System.Collections.Frozen;

namespace Mochuan.Client.App;

/// <summary>Buttons of features that are still to come; a click says so.</summary>
static class ComingSoon
{
    /// <summary>By the template's address. Whoever builds a feature takes its buttons out of here.</summary>
    static readonly FrozenDictionary<string, string[]> Buttons = new Dictionary<string, string[]>
    {
        [SceneType.LoginScene] = ["ForgotPassButton"],
        [SceneType.GamingScene] = ["ShareBtn", "SettingBtn", "CallWebBtn"],
    }.ToFrozenDictionary();

    public static void Bind(Template root)
    {
        foreach (var button in Buttons.GetValueOrDefault(root.Address, []))
            root.OnClick(button, () => Tips.Show(StrUtil.GetStr("功能暂未开放，敬请期待")));
    }
}
