using System.Globalization;
using System.Numerics;

namespace Mochuan.Runtime;

/// <summary>Numbers in texts that come from files, settings and servers.</summary>
public static class Numbers
{
    /// <summary>Null when the text is no whole number that the type can hold.</summary>
    public static T? Read<T>(string? text) where T : struct, IBinaryInteger<T> =>
        T.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;
}
