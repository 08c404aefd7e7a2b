using System.Globalization;

namespace Mochuan.Practice.Accounts;

/// <summary>Phone numbers as accounts keep them: the digits alone, without the country and the zero that is dialled only inside it.</summary>
static class PhoneNumbers
{
    /// <summary>With its country before it a number has more digits than any that only begins with the same ones.</summary>
    const int DigitsBehindCountry = 10;

    /// <summary>Empty for a text that is no phone number.</summary>
    /// <param name="country">Its calling code; 0 for one that nobody knows.</param>
    public static string Read(string text, long country = 0)
    {
        if (text.Any(char.IsLetter))
            return "";
        // An input method may write them wide.
        var digits = string.Concat(text.Select(CharUnicodeInfo.GetDecimalDigitValue).Where(digit => digit >= 0)).TrimStart('0');
        var code = $"{country}";
        return digits.Length >= code.Length + DigitsBehindCountry && digits.StartsWith(code, StringComparison.Ordinal)
            ? digits[code.Length..].TrimStart('0')
            : digits;
    }
}
