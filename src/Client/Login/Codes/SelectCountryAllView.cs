namespace Mochuan.Client.Login;

/// <summary>All countries and regions by letter, after those that most players come from.</summary>
public sealed class SelectCountryAllView(Action<CountryInfo> onSelect) : FGUIWindowBaseView
{
    const string HotLetter = "↑";

    /// <summary>The first consonants in the order of the syllables, the doubled ones with the single ones.</summary>
    const string Consonants = "ㄱㄱㄴㄷㄷㄹㅁㅂㅂㅅㅅㅇㅈㅈㅊㅋㅌㅍㅎ";

    const int SyllablesEach = 588;

    const string KanaRows = "アカサタナハマヤラワ";

    protected override string TemplateAddress => "ui://Login/SelectCountryAll";

    public static void ShowSelectCountryAllView(Action<CountryInfo> onSelect) =>
        AppUIManager.Inst.OpenFGUIByWindow(new SelectCountryAllView(onSelect));

    protected override void Bind(Template root)
    {
        root.OnClick("backButton", Close);
        var letters = CountryInfo.CountriesAll
            .OrderBy(Reading, StringComparer.Ordinal)
            .GroupBy(country => Letter(Reading(country)[0]))
            .OrderBy(countries => countries.Key, StringComparer.Ordinal)
            .ToList();
        List<object> rows = [HotLetter, .. CountryInfo.CountriesHot(), .. letters.SelectMany(countries => countries.Prepend<object>(countries.Key))];

        var list = root.Child<ItemsControl>("listType");
        list.ShowRows(rows, "ui://Login/CountryRow", (row, item) =>
        {
            var country = item as CountryInfo;
            row.Pages("IsLetter").Page = country is null ? 1 : 0;
            row.Say("title", item is HotLetter ? StrUtil.GetStr("常用") : item as string);
            row.Say("country", StrUtil.GetStr(country?.Name ?? ""));
            row.Say("region", country?.Code);
            row.Child<Button>("select").Tag = country;
        });
        list.AddHandler(Button.ClickEvent, OnSelect);

        var index = root.Child<Panel>("firstLetterList");
        foreach (var letter in letters.Select(countries => countries.Key).Prepend(HotLetter))
        {
            var button = new Button { Content = letter };
            button.Click += (_, _) =>
            {
                // Coming from below, the letter ends up at the top.
                list.ScrollIntoView(rows.Count - 1);
                list.ScrollIntoView(rows.IndexOf(letter));
            };
            index.Children.Add(button);
        }
    }

    /// <summary>What a country is sorted by: the name shown. Chinese names have only their letter.</summary>
    static string Reading(CountryInfo country) =>
        Language.Current.IsChinese ? country.FirstLetter
        : Language.Current.Type == UILanguage.Japanese && country.Kana is { } kana ? kana
        : StrUtil.GetStr(country.Name);

    /// <summary>The heading for a name's first character: the consonant that a Korean syllable begins with, the row of a kana, or the letter itself.</summary>
    static string Letter(char first) => first switch
    {
        >= '가' => $"{Consonants[(first - '가') / SyllablesEach]}",
        >= 'ア' => $"{KanaRows.Last(row => row <= first)}",
        _ => $"{first}",
    };

    void OnSelect(object? list, RoutedEventArgs click)
    {
        if (click.Source is not Button { Tag: CountryInfo country })
            return;
        Close();
        onSelect(country);
    }
}
