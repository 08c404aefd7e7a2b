namespace Mochuan.Practice.Accounts;

/// <summary>Phone numbers as accounts keep them: the digits alone, without the zero that is dialled only inside the country.</summary>
static class PhoneNumbers
{
    /// <summary>Empty for a text that is no phone number.</summary>
    public static string Read(string text) => text.All(letter => char.IsAsciiDigit(letter) || " -+()".Contains(letter))
        ? string.Concat(text.Where(char.IsAsciiDigit)).TrimStart('0')
        : "";
}
