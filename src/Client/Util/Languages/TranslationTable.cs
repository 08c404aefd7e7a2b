using System.Text;

namespace Mochuan.Client.Util;

/// <summary>The interface texts in five languages, as the packaged table holds them.</summary>
public sealed class TranslationTable
{
    const string Packaged = "I18N.csv";

    readonly Dictionary<string, CsvI18N> dici18n = new(StringComparer.Ordinal);
    readonly int longestKey;

    /// <summary>Characters that only Traditional Chinese texts hold.</summary>
    readonly HashSet<char> traditional;

    public TranslationTable() : this(ReadPackaged()) { }

    public TranslationTable(string csv)
    {
        foreach (var row in ReadRows(csv))
            dici18n[row.SimplifiedChinese] = row;
        longestKey = dici18n.Keys.Select(key => key.Length).DefaultIfEmpty().Max();
        traditional = [.. dici18n.Values.SelectMany(row => row.TraditionalChinese)];
        traditional.ExceptWith(dici18n.Keys.SelectMany(key => key));
    }

    public IReadOnlyCollection<CsvI18N> Rows => dici18n.Values;

    /// <summary>The rows as they stand in the file; the first line names the columns.</summary>
    public static IEnumerable<CsvI18N> ReadRows(string csv)
    {
        var lines = csv.TrimStart('\uFEFF').Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries);
        var columns = Split(lines.FirstOrDefault(""))
            .Select(name => string.Concat(name.Where(letter => !char.IsWhiteSpace(letter))))
            .ToList();
        foreach (var line in lines.Skip(1))
        {
            var fields = Split(line);
            string Field(string column)
            {
                var position = columns.FindLastIndex(name => name.Equals(column, StringComparison.OrdinalIgnoreCase));
                return position >= 0 && position < fields.Count ? fields[position].Replace("\\n", "\n") : "";
            }
            yield return new CsvI18N(Field("SimplifiedChinese"), Field("TraditionalChinese"), Field("Japan"), Field("Korea"), Field("English"));
        }
    }

    /// <summary>The whole text in this language; the text itself where there is no translation.</summary>
    public string FindFromDic(string text, UILanguage language)
    {
        if (!dici18n.TryGetValue(text, out var row))
            return text;
        var translated = row.In(language);
        return string.IsNullOrWhiteSpace(translated) ? text : translated;
    }

    /// <summary>Translates a text put together from several: at each Chinese character the longest key that fits there.</summary>
    public string FMMatching(UILanguage language, string text)
    {
        if (dici18n.ContainsKey(text) || IsWrittenIn(language, text))
            return FindFromDic(text, language);

        var result = new StringBuilder();
        for (var at = 0; at < text.Length;)
        {
            var length = IsChineseChar(text[at]) ? Math.Min(longestKey, text.Length - at) : 0;
            while (length > 0 && !dici18n.ContainsKey(text.Substring(at, length)))
                length--;
            result.Append(length > 0 ? dici18n[text.Substring(at, length)].In(language) : text[at]);
            at += Math.Max(length, 1);
        }
        return result.ToString();
    }

    public static bool IsChineseChar(char letter) => letter is >= '\u4E00' and <= '\u9FFF';

    /// <summary>A text that is translated already keeps its Chinese characters: they are that language's own, or a player's name.</summary>
    bool IsWrittenIn(UILanguage language, string text) => language switch
    {
        UILanguage.Japanese => text.Any(letter => letter is >= '\u3040' and <= '\u30FF'),
        UILanguage.Korean => text.Any(letter => letter is >= '\uAC00' and <= '\uD7A3'),
        UILanguage.English => text.Split(' ').Count(word => word.Length > 1 && word.All(char.IsAsciiLetter)) > 1,
        UILanguage.ChineseTraditional => text.Any(traditional.Contains),
        _ => true,
    };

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
