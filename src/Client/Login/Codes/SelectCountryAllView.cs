using Avalonia.Controls;
using Avalonia.Interactivity;

namespace Mochuan.Client.Login;

/// <summary>All countries and regions by letter, after those that most players come from.</summary>
public sealed class SelectCountryAllView(Action<CountryInfo> onSelect) : FGUIWindowBaseView
{
    const string HotLetter = "↑";

    protected override string TemplateAddress => "ui://Login/SelectCountryAll";

    public static void ShowSelectCountryAllView(Action<CountryInfo> onSelect) =>
        AppUIManager.Inst.OpenFGUIByWindow(new SelectCountryAllView(onSelect));

    protected override void Bind(Template root)
    {
        root.OnClick("backButton", Close);
        var letters = CountryInfo.CountriesAll
            .OrderBy(LatinName, StringComparer.Ordinal)
            .GroupBy(Letter)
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

        var index = root.Child<StackPanel>("firstLetterList");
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

    /// <summary>Names in Latin letters stand in their own order, all others in that of the Chinese names.</summary>
    static string Letter(CountryInfo country) => LatinName(country) is { Length: > 0 } name ? name[..1] : country.FirstLetter;

    static string LatinName(CountryInfo country) => StrUtil.GetStr(country.Name) is [>= 'A' and <= 'Z', ..] name ? name : "";

    void OnSelect(object? list, RoutedEventArgs click)
    {
        if (click.Source is not Button { Tag: CountryInfo country })
            return;
        Close();
        onSelect(country);
    }
}
