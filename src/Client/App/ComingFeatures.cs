using System.Collections.Frozen;

namespace Mochuan.Client.App;

/// <summary>Features whose buttons are there before them: a tap says so. Whoever builds one takes its buttons out of the table.</summary>
public static class ComingFeatures
{
    /// <summary>By the screen's name, and by the names that the buttons have in its template.</summary>
    static readonly FrozenDictionary<string, string[]> Buttons = new Dictionary<string, string[]>
    {
        [SceneType.MainScene] = ["Search", "friendsBtn", "ChatButton", "addQivMoney", "JiPuButton", "AiButton", "setBtn", "shopBtn", "AwardAll"],
        ["ui://Setting/SettingScene"] = ["FeedbackBtn", "gameSkin", "liveSkin", "LogoutBtn"],
        [SceneType.GamingScene] = ["ShareBtn", "CallWebBtn", "LeftAvatar", "RightAvatar"],
    }.ToFrozenDictionary();

    public static void Bind(Template root)
    {
        foreach (var button in Buttons.GetValueOrDefault(root.Address, []))
            root.OnClick(button, Announce);
    }

    public static void Announce() => Tips.Show(StrUtil.GetStr("这项功能正在准备中，敬请期待"));
}
