using System.Globalization;
using System.Text.Json;

namespace Mochuan.Runtime;

/// <summary>Small values kept from one run to the next: whole numbers and texts under a key.</summary>
public sealed class Preferences
{
    readonly BackgroundFile file;
    readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    bool changed;

    public Preferences(string path)
    {
        file = new BackgroundFile(path);
        Load();
    }

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int fallback = 0) => values.GetValueOrDefault(key) is int number ? number : fallback;

    public string GetText(string key, string fallback = "") => values.GetValueOrDefault(key) as string ?? fallback;

    /// <summary>The numbers of a list that is kept under one name: 1 and 7 for the keys "Record1" and "Record7".</summary>
    public IReadOnlyList<int> Numbers(string name) =>
    [
        .. values.Keys.Where(key => key.StartsWith(name, StringComparison.Ordinal))
            .Select(key => int.TryParse(key.AsSpan(name.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : -1)
            .Where(number => number >= 0),
    ];

    public void SetInt(string key, int value) => Set(key, value);

    public void SetText(string key, string value) => Set(key, value);

    /// <summary>True the first time that it is asked about a key, and never again.</summary>
    public bool Once(string key)
    {
        var isFirst = !Has(key);
        if (isFirst)
            SetInt(key, 1);
        return isFirst;
    }

    public void Delete(string key) => changed |= values.Remove(key);

    /// <summary>Has what changed written. The world does so at the end of each frame; a crash leaves the old file or the new one.</summary>
    public void SaveSoon()
    {
        if (!changed)
            return;
        changed = false;
        var json = new MemoryStream();
        using (var writer = new Utf8JsonWriter(json, new JsonWriterOptions { Indented = true }))
        {
            writer.WriteStartObject();
            foreach (var (key, value) in values)
                if (value is int number)
                    writer.WriteNumber(key, number);
                else
                    writer.WriteString(key, (string)value);
            writer.WriteEndObject();
        }
        file.Write(json.ToArray());
    }

    /// <summary>The same for what must not be lost: it is on disk when the task is done.</summary>
    public Task Save()
    {
        SaveSoon();
        return file.Written;
    }

    void Set(string key, object value)
    {
        if (values.TryGetValue(key, out var old) && old.Equals(value))
            return;
        values[key] = value;
        changed = true;
    }

    void Load()
    {
        if (!File.Exists(file.Path))
            return;
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllBytes(file.Path));
            foreach (var entry in document.RootElement.EnumerateObject())
                values[entry.Name] = entry.Value.ValueKind == JsonValueKind.Number
                    ? entry.Value.GetInt32()
                    : entry.Value.GetString() ?? "";
        }
        catch (Exception error) when (error is JsonException or FormatException or InvalidOperationException)
        {
            ConsoleLog.Write(LogKind.Error, $"Preferences are unreadable and kept as .bad: {error.Message}");
            File.Move(file.Path, file.Path + ".bad", overwrite: true);
        }
    }
}
