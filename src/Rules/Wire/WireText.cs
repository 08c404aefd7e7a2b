using System.Collections;

namespace Mochuan.Rules;

/// <summary>Writes JSON and query texts byte for byte as the service expects them; some of them are signed.</summary>
public static class WireText
{
    const string EscapedInQueries = "&;:<>=?/\\!#%+$,{}|^[]@'\"`";

    /// <summary>Maps keep the order in which they were filled.</summary>
    public static string Json(object? value)
    {
        var text = new StringBuilder();
        Write(text, value);
        return text.ToString();
    }

    /// <summary>"?" and the pairs; empty without any.</summary>
    public static string Query(IReadOnlyDictionary<string, object?>? fields) => fields is not { Count: > 0 } ? "" :
        "?" + string.Join('&', fields.Select(field => $"{Escape(field.Key)}={Escape(Plain(field.Value))}"));

    public static string Escape(string text)
    {
        var escaped = new StringBuilder();
        foreach (var letter in Encoding.UTF8.GetBytes(text))
            if (letter == ' ')
                escaped.Append('+');
            else if (letter is < 0x20 or > 0x7E || EscapedInQueries.Contains((char)letter))
                escaped.Append(CultureInfo.InvariantCulture, $"%{letter:x2}");
            else
                escaped.Append((char)letter);
        return escaped.ToString();
    }

    static string Plain(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    static void Write(StringBuilder text, object? value)
    {
        switch (value)
        {
            case null:
                text.Append("null");
                break;
            case string letters:
                WriteText(text, letters);
                break;
            case bool flag:
                text.Append(flag ? "true" : "false");
                break;
            case IReadOnlyDictionary<string, object?> map:
                WriteAll(text, '{', '}', map, member =>
                {
                    WriteText(text, member.Key);
                    text.Append(':');
                    Write(text, member.Value);
                });
                break;
            case IEnumerable list:
                WriteAll(text, '[', ']', list.Cast<object?>(), item => Write(text, item));
                break;
            default:
                text.Append(Plain(value));
                break;
        }
    }

    static void WriteAll<T>(StringBuilder text, char open, char close, IEnumerable<T> items, Action<T> write)
    {
        text.Append(open);
        var isFirst = true;
        foreach (var item in items)
        {
            if (!isFirst)
                text.Append(',');
            isFirst = false;
            write(item);
        }
        text.Append(close);
    }

    static void WriteText(StringBuilder text, string letters)
    {
        text.Append('"');
        foreach (var letter in letters)
            _ = letter switch
            {
                '"' => text.Append("\\\""),
                '\\' => text.Append("\\\\"),
                '\b' => text.Append("\\b"),
                '\f' => text.Append("\\f"),
                '\n' => text.Append("\\n"),
                '\r' => text.Append("\\r"),
                '\t' => text.Append("\\t"),
                < ' ' or > '~' => text.Append(CultureInfo.InvariantCulture, $"\\u{(int)letter:x4}"),
                _ => text.Append(letter),
            };
        text.Append('"');
    }
}
