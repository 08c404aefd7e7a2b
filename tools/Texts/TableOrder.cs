using Mochuan.Rules;

namespace Mochuan.Texts;

/// <summary>Keeps the translation table sorted, so that rows added on two branches seldom meet.</summary>
public static class TableOrder
{
    /// <summary>Sorts the file by key and keeps the last row of each key, as the client does.</summary>
    /// <returns>The removed rows that differed from the kept one.</returns>
    public static List<string> Fix(string file)
    {
        var lines = File.ReadAllLines(file);
        var header = lines[0];
        var byKey = lines.Where(line => line.Length > 0 && line != header)
            .GroupBy(line => TranslationTable.ReadRows($"{header}\n{line}").Single().SimplifiedChinese)
            .OrderBy(rows => rows.Key, StringComparer.Ordinal)
            .ToList();
        File.WriteAllText(file, string.Join('\n', [header, .. byKey.Select(rows => rows.Last()), ""]));
        return [.. byKey.SelectMany(rows => rows.Except([rows.Last()]))];
    }
}
