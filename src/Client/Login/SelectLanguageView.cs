using Avalonia;
using Avalonia.Controls;

namespace Mochuan.Client.Login;

/// <summary>The languages of the client, each in its own words.</summary>
public sealed class SelectLanguageView : FGUIWindowBaseView
{
    /// <summary>Set once the player has turned from English to another language.</summary>
    const string EnglishIsKnown = "EnglishIsKnown";

    static readonly (UILanguage Type, string Name)[] Names =
    [
        (UILanguage.ChineseSimplified, "简体中文"),
        (UILanguage.ChineseTraditional, "繁體中文"),
        (UILanguage.Japanese, "日本語"),
        (UILanguage.Korean, "한국어"),
        (UILanguage.English, "English"),
    ];

    /// <summary>English is a start option: it stands in the list only for those who have used it.</summary>
    public static IEnumerable<(UILanguage Type, string Name)> Languages => Names.Where(language =>
        language.Type != UILanguage.English || LanguageLoader.GetDeviceLanguage() == UILanguage.English || World.Current.Preferences.GetText(EnglishIsKnown) != "");

    public override double alphaModalLayer => 0;

    protected override string TemplateAddress => "ui://Login/SelectLanguage";

    /// <summary>What the language in use calls itself.</summary>
    public static string GetSettingLanguage()
    {
        var current = LanguageLoader.GetDeviceLanguage();
        return Names.FirstOrDefault(language => language.Type == current, Names[0]).Name;
    }

    protected override void Bind(Template root)
    {
        Layer.TappedOutside += Close;
        var list = root.Child<StackPanel>("list");
        foreach (var (type, name) in Languages)
        {
            var choice = new RadioButton { Name = type.ToString(), Content = name, IsChecked = name == GetSettingLanguage() };
            choice.Click += (_, _) =>
            {
                Close();
                Choose(type);
            };
            list.Children.Add(choice);
        }
    }

    /// <summary>Texts are looked up when a screen is made: the one that is shown comes up anew.</summary>
    public static void Choose(UILanguage language)
    {
        if (language == LanguageLoader.GetDeviceLanguage())
            return;
        if (LanguageLoader.GetDeviceLanguage() == UILanguage.English)
            World.Current.Preferences.SetText(EnglishIsKnown, "1");
        World.Current.Preferences.SetText(LanguageLoader.Preference, language.ToString("D"));
        ((ClientApplication)Application.Current!).UseLanguage(language);
        GameConfigMgr.Inst.ReadPlayTypes();
        AppRoot.Inst.ShowOnly(SceneMgr.Inst.CurSceneName);
    }
}
