namespace Mochuan.Client.Login;

/// <summary>The languages of the client, each in its own words.</summary>
public sealed class SelectLanguageView : FGUIWindowBaseView
{
    /// <summary>Set once the player has turned from English to another language.</summary>
    const string EnglishIsKnown = "EnglishIsKnown";

    /// <summary>English is a start option: it stands in the list only for those who have used it.</summary>
    public static IEnumerable<Language> Languages => Language.All.Where(language =>
        language.Type != UILanguage.English || LanguageLoader.GetDeviceLanguage() == UILanguage.English || World.Current.Preferences.GetText(EnglishIsKnown) != "");

    public override double alphaModalLayer => 0;

    protected override string TemplateAddress => "ui://Login/SelectLanguage";

    /// <summary>What the language in use calls itself.</summary>
    public static string GetSettingLanguage() => Language.Current.Name;

    protected override void Bind(Template root)
    {
        Layer.TappedOutside += Close;
        var list = root.Child<StackPanel>("list");
        foreach (var language in Languages)
        {
            var choice = new RadioButton { Name = language.Type.ToString(), Content = language.Name, IsChecked = language == Language.Current };
            choice.Click += (_, _) =>
            {
                Close();
                Choose(language.Type);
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
        FeatureTable.Inst.TellLanguageChanged();
        AppRoot.Inst.ShowOnly(SceneMgr.Inst.CurSceneName);
    }
}
