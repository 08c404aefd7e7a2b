namespace Mochuan.Rules;

/// <summary>The interface texts in all languages, as the packaged table holds them.</summary>
public sealed partial class TranslationTable
{
    const string Packaged = "I18N.csv";

    /// <summary>A translation as short as "{0}k" would fit texts that have nothing to do with it.</summary>
    const int FewestLettersToRecognise = 4;

    readonly Dictionary<string, CsvI18N> dici18n = new(StringComparer.Ordinal);
    readonly int longestKey;

    public TranslationTable() : this(ReadPackaged()) { }

    public TranslationTable(string csv)
    {
        foreach (var row in ReadRows(csv))
            dici18n[row.SimplifiedChinese] = row;
        longestKey = dici18n.Keys.Select(key => key.Length).DefaultIfEmpty().Max();
    }

    public IReadOnlyCollection<CsvI18N> Rows => dici18n.Values;

    /// <summary>The rows as they stand in the file; the first line names the columns.</summary>
    public static IEnumerable<CsvI18N> ReadRows(string csv)
    {
        var lines = csv.TrimStart('\uFEFF').Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries);
        var columns = Split(lines.FirstOrDefault(""))
            .Select(name => string.Concat(name.Where(letter => !char.IsWhiteSpace(letter))))
            .ToList();
        int Column(string title) => columns.FindLastIndex(name => name.Equals(title, StringComparison.OrdinalIgnoreCase));
        var wanted = Language.All.Select(language => Column(language.Column)).ToList();
        foreach (var line in lines.Skip(1))
        {
            var fields = Split(line);
            string Field(int column) => column >= 0 && column < fields.Count ? fields[column].Replace("\\n", "\n") : "";
            yield return new CsvI18N([.. wanted.Select(Field)]);
        }
    }

    /// <summary>The whole text in this language; the text itself where there is no translation.</summary>
    /// <param name="args">What will fill its placeholders: they choose between singular and plural.</param>
    public string FindFromDic(string text, UILanguage language, params object?[] args)
    {
        if (!dici18n.TryGetValue(text, out var row))
            return text;
        var translated = row.In(language);
        if (string.IsNullOrWhiteSpace(translated))
            return text;
        return Plurals.Choose(language is UILanguage.Japanese or UILanguage.Korean ? HalfPoints.Write(translated, args) : translated, args);
    }

    /// <summary>Translates a text put together from several: at each Chinese character the longest key that fits there.</summary>
    public string FMMatching(UILanguage language, string text)
    {
        if (dici18n.ContainsKey(text) || !text.Any(IsChineseChar) || IsTranslation(language, text))
            return FindFromDic(text, language);

        var result = new StringBuilder();
        for (var at = 0; at < text.Length;)
        {
            var length = IsChineseChar(text[at]) ? Math.Min(longestKey, text.Length - at) : 0;
            while (length > 0 && !dici18n.ContainsKey(text.Substring(at, length)))
                length--;
            result.Append(length > 0 ? FindFromDic(text.Substring(at, length), language) : text[at]);
            at += Math.Max(length, 1);
        }
        return result.ToString();
    }

    public static bool IsChineseChar(char letter) => letter is >= '\u4E00' and <= '\u9FFF';

    /// <summary>
    /// Whether the text is a row's translation, perhaps with its placeholders filled.
    /// Then its Chinese characters are that language's own, or a player's name, and must stay.
    /// </summary>
    bool IsTranslation(UILanguage language, string text) =>
        dici18n.Values.Select(row => row.In(language)).Any(translation => translation == text || IsFilledIn(translation, text));

    static bool IsFilledIn(string translation, string text)
    {
        if (!translation.Contains('{'))
            return false;
        var words = Gap().Split(translation);
        if (words.Sum(part => part.Count(char.IsLetter)) < FewestLettersToRecognise
            || !text.StartsWith(words[0], StringComparison.Ordinal) || !text.EndsWith(words[^1], StringComparison.Ordinal))
            return false;
        return Regex.IsMatch(text, $"^{string.Join(".*", words.Select(Regex.Escape))}$", RegexOptions.Singleline);
    }

    /// <summary>What changes when a translation is filled in.</summary>
    [GeneratedRegex(@"\{\d[^}]*\}|\((?:e?s|\w+\|\w+)\)")]
    private static partial Regex Gap();

    /// <summary>A quoted field may hold commas; a pair of quotes inside it stays a pair.</summary>
    static List<string> Split(string line)
    {
        var fields = new List<string>();
        for (var at = 0; at < line.Length; at++)
        {
            var end = line[at] == '"' ? ClosingQuote(line, at) : -1;
            if (end > at + 1)
            {
                fields.Add(line[(at + 1)..end]);
                at = end + 1;
                continue;
            }
            end = line.IndexOf(',', at);
            fields.Add(end < 0 ? line[at..] : line[at..end]);
            at = end < 0 ? line.Length : end;
        }
        return fields;
    }

    static int ClosingQuote(string line, int opening)
    {
        for (var at = opening + 1; at < line.Length; at++)
        {
            if (line[at] != '"')
                continue;
            if (at + 1 == line.Length || line[at + 1] != '"')
                return at;
            at++;
        }
        return -1;
    }

    static string ReadPackaged()
    {
        using var stream = World.Current.Folders.OpenPackaged(Packaged);
        if (stream is null)
        {
            Log.Error($"The texts stay Chinese: no {Packaged}");
            return "";
        }
        using var reader = new StreamReader(stream, Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
