using System.Text.RegularExpressions;
using System.Xml.Linq;
using Mochuan.Client.Util;

namespace Mochuan.Texts;

/// <summary>Holds the texts that the client shows against the translation table.</summary>
public static partial class SourceTexts
{
    const string Table = "Assets/I18N.csv";

    /// <summary>The folder that holds the solution, from anywhere inside it.</summary>
    public static string FindRepository(string folder)
    {
        while (!File.Exists(Path.Combine(folder, "Mochuan.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("This is not inside the repository.");
        return folder;
    }

    /// <summary>One line for each text without a row and for each row that lacks a language or differs in its placeholders.</summary>
    public static IReadOnlyList<string> Problems(string repository)
    {
        var client = Path.Combine(repository, "src", "Client");
        var table = new TranslationTable(File.ReadAllText(Path.Combine(client, Table)));
        var missing = Directory.EnumerateFiles(client, "*", SearchOption.AllDirectories)
            .Where(file => !file.Contains("/obj/") && !file.Contains("/bin/"))
            .Order(StringComparer.Ordinal)
            .SelectMany(file => Shown(file).Where(text => !table.Has(text)).Distinct()
                .Select(text => $"{Path.GetRelativePath(repository, file)}: no row for \"{text.Replace("\n", "\\n")}\""));
        return [.. missing, .. table.Rows.SelectMany(Faults)];
    }

    /// <summary>Chinese texts are shown, unless they go to the log. The game model writes some into records, which stay Chinese.</summary>
    static IEnumerable<string> Shown(string file) => Path.GetExtension(file) switch
    {
        ".cs" => File.ReadLines(file)
            .Where(line => !line.TrimStart().StartsWith("//", StringComparison.Ordinal) && !line.Contains("Log."))
            .Where(line => !file.Contains("/Model/") || line.Contains("GetStr("))
            .SelectMany(line => Literal().Matches(line))
            .Select(match => match.Groups["text"].Value.Replace("\\n", "\n").Replace("\\\"", "\""))
            .Where(IsChinese),
        ".axaml" or ".xml" => XDocument.Load(file).Descendants()
            // The client's own name stays as it is written.
            .Where(element => (string?)element.Attribute("Classes") != "name")
            .SelectMany(element => element.Attributes().Select(attribute => attribute.Value)
                .Concat(element.Nodes().OfType<XText>().Select(text => text.Value.Trim())))
            .Where(IsChinese),
        _ => [],
    };

    static IEnumerable<string> Faults(CsvI18N row)
    {
        var placeholders = Placeholders(row.SimplifiedChinese);
        (string Language, string Text)[] others =
        [
            ("Traditional Chinese", row.TraditionalChinese), ("Japanese", row.Japan), ("Korean", row.Korea), ("English", row.English),
        ];
        foreach (var (language, text) in others)
            if (string.IsNullOrWhiteSpace(text))
                yield return $"{Table}: \"{row.SimplifiedChinese}\" has no {language}";
            else if (!placeholders.SequenceEqual(Placeholders(text)))
                yield return $"{Table}: \"{row.SimplifiedChinese}\" has other placeholders in {language}";
    }

    static IEnumerable<string> Placeholders(string text) =>
        Placeholder().Matches(text).Select(match => match.Value).Distinct().Order(StringComparer.Ordinal);

    static bool IsChinese(string text) =>
        text.Any(letter => letter is >= '\u4E00' and <= '\u9FFF') && !text.StartsWith("Audio/", StringComparison.Ordinal);

    [GeneratedRegex("""(?<!')"(?<text>(?:[^"\\]|\\.)*)"(?!')""")]
    private static partial Regex Literal();

    [GeneratedRegex(@"\{\d[^}]*\}")]
    private static partial Regex Placeholder();
}
