namespace Mochuan.Client.Features.Shop;

/// <summary>The numbers of identity cards: the long form of GB 11643, and the older short one.</summary>
public static class IdentityNumber
{
    const int AgeOfMajority = 18, LastYearOfShortForm = 2029;
    const string CheckCharacters = "10x98765432";

    static readonly int[] Weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];

    static readonly int[] Provinces =
        [11, 12, 13, 14, 15, 21, 22, 23, 31, 32, 33, 34, 35, 36, 37, 41, 42, 43, 44, 45, 46, 50, 51, 52, 53, 54, 61, 62, 63, 64, 65, 71, 81, 82, 91];

    public static bool CheckIDCard18(string number) =>
        number.Length == 18 && BeginsWell(number[..17]) && LongDate(number) is not null
        && char.ToLowerInvariant(number[17]) == CheckCharacters[Weights.Select((weight, place) => weight * (number[place] - '0')).Sum() % 11];

    /// <summary>Longer numbers pass, too: the server decides about them.</summary>
    public static bool CheckIDCard15(string number) => number.Length >= 15 && BeginsWell(number) && ShortDate(number) is not null;

    public static bool IsUnderAge(string number, DateOnly today) =>
        number.Length switch { 15 => ShortDate(number), 18 => LongDate(number), _ => null } > today.AddYears(-AgeOfMajority);

    static bool BeginsWell(string digits) => long.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out _)
        && Provinces.Contains(int.Parse(digits[..2], CultureInfo.InvariantCulture));

    static DateOnly? LongDate(string number) => Date(number[6..14]);

    static DateOnly? ShortDate(string number) =>
        Date("20" + number[6..12]) is { Year: <= LastYearOfShortForm } date ? date : Date("19" + number[6..12]);

    static DateOnly? Date(string digits) =>
        DateOnly.TryParseExact(digits, "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date : null;
}
