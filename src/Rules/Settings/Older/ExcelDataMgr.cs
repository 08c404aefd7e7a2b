namespace Mochuan.Rules;

/// <summary>Reads tables that came with the client: cells between tabs, the names of the columns in the first line, one of them "ID".</summary>
public static class ExcelDataMgr
{
    /// <summary>The cells by the name of their column and the id of their row.</summary>
    public static Dictionary<string, Dictionary<string, string>> LoadExcelFormTxt(string name)
    {
        using var reader = new StreamReader(World.Current.Folders.OpenPackaged($"Config/{name}.tsv") ?? throw new FileNotFoundException(name));
        var lines = reader.ReadToEnd().Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split('\t', StringSplitOptions.TrimEntries))
            .ToList();
        var id = Array.IndexOf(lines[0], "ID");
        // Of two rows with one id the later counts.
        var rows = lines.Skip(1).GroupBy(row => row[id]).Select(same => same.Last()).ToList();
        return lines[0].Index().ToDictionary(column => column.Item, column => rows.ToDictionary(row => row[id], row => row[column.Index]));
    }
}
