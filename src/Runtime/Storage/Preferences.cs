using System.Globalization;
using System.Text.Json;

namespace Mochuan.Runtime;

/// <summary>Small values kept from one run to the next: whole numbers and texts under a key.</summary>
public sealed class Preferences
{
    readonly string path;
    readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    bool changed;

    public Preferences(string path)
    {
        this.path = path;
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

    public void Delete(string key) => changed |= values.Remove(key);

    /// <summary>Writes what changed. The world does so at the end of each frame; a crash leaves the old file or the new one.</summary>
    public void Save()
    {
        if (!changed)
            return;
        changed = false;
        try
        {
            AtomicFile.Write(path, stream =>
            {
                using var writer = new Utf8JsonWriter(stream, new JsonWriterOptions { Indented = true });
                writer.WriteStartObject();
                foreach (var (key, value) in values)
                    if (value is int number)
                        writer.WriteNumber(key, number);
                    else
                        writer.WriteString(key, (string)value);
                writer.WriteEndObject();
            });
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            ConsoleLog.Write(LogKind.Error, $"Preferences were not saved: {error.Message}");
        }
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
        if (!File.Exists(path))
            return;
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllBytes(path));
            foreach (var entry in document.RootElement.EnumerateObject())
                values[entry.Name] = entry.Value.ValueKind == JsonValueKind.Number
                    ? entry.Value.GetInt32()
                    : entry.Value.GetString() ?? "";
        }
        catch (Exception error) when (error is JsonException or FormatException or InvalidOperationException)
        {
            ConsoleLog.Write(LogKind.Error, $"Preferences are unreadable and kept as .bad: {error.Message}");
            File.Move(path, path + ".bad", overwrite: true);
        }
    }
}
