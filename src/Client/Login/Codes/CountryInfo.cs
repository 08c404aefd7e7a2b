namespace Mochuan.Client.Login;

/// <summary>A country or region with its telephone code, such as "+86".</summary>
/// <param name="FirstLetter">Under which letter the picker lists it, by the Chinese name.</param>
/// <param name="Kana">How the Japanese name is read, where it is not written in kana.</param>
public sealed record CountryInfo(string FirstLetter, string Name, string Abbreviation, string Code, string? Kana)
{
    const string Usual = "CN";

    static readonly string[] Hot = [Usual, "TW", "HK", "MO", "JP", "KR", "US", "CA", "MY", "SG"];

    public static IReadOnlyList<CountryInfo> CountriesAll => World.Current.Single<Table>().Countries;

    /// <summary>The ones that most players come from.</summary>
    public static IEnumerable<CountryInfo> CountriesHot() => Hot.Select(Find);

    /// <summary>The one that was chosen last, whichever form it was for.</summary>
    public static CountryInfo currentCountryInfo
    {
        get => World.Current.Single<Table>().Chosen ?? Find(LanguageLoader.GetRegion());
        set => World.Current.Single<Table>().Chosen = value;
    }

    /// <summary>The one whose code the digits begin with. Of those that share it, the one chosen last, or the best known.</summary>
    public static CountryInfo? OfNumber(string digits) =>
        CountriesHot().Prepend(currentCountryInfo).Concat(CountriesAll)
            .Where(country => digits.StartsWith(PhoneNumbers.Digits(country.Code), StringComparison.Ordinal))
            .MaxBy(country => country.Code.Length);

    static CountryInfo Find(string abbreviation) =>
        CountriesAll.FirstOrDefault(country => country.Abbreviation == abbreviation) ?? CountriesAll.First(country => country.Abbreviation == Usual);

    sealed class Table
    {
        public IReadOnlyList<CountryInfo> Countries { get; } = Read();

        public CountryInfo? Chosen { get; set; }

        static CountryInfo[] Read()
        {
            using var reader = new StreamReader(World.Current.Folders.OpenPackaged("Config/Countries.tsv")!);
            return
            [
                .. reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split('\t'))
                    .Select(field => new CountryInfo(field[0], field[1], field[2], field[3], field.ElementAtOrDefault(4))),
            ];
        }
    }
}
