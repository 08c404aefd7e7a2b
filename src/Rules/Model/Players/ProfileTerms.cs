namespace Mochuan.Rules.Model;

/// <summary>What users may say and show of themselves.</summary>
public static class ProfileTerms
{
    /// <summary>The avatar number of a user who has sent a picture.</summary>
    public const int OwnPicture = -1;

    public const int LongestSignature = 15;

    /// <summary>A nickname's least and greatest <see cref="WidthOf"/>.</summary>
    public const int NarrowestName = 3, WidestName = 10;

    /// <summary>An East Asian letter counts twice: two of them are enough for a name, five the most.</summary>
    public static int WidthOf(string name) => name.Sum(letter => letter > 0xff ? 2 : 1);

    /// <summary>Names hold letters and digits of the client's languages, and nothing else.</summary>
    public static bool AllowsInNames(char letter) => char.IsAsciiLetterOrDigit(letter) || IsEastAsian(letter);

    /// <summary>Hiragana, katakana, Chinese characters and Hangul.</summary>
    public static bool IsEastAsian(char letter) => letter is (>= '\u3040' and <= '\u30FF') or (>= '\u4E00' and <= '\u9FA5') or (>= '\uAC00' and <= '\uD7A3');
}
