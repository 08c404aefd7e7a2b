using Avalonia.Platform;

namespace Mochuan.Client.Ui;

/// <summary>
/// The drawings that come with the client: "ui://Task/tree-ripe" is the file Assets/Art/Task/tree-ripe.svg.
/// Each is read when it is first shown.
/// </summary>
public static class Art
{
    const string Scheme = "ui://", Folder = "/Assets/Art/", Suffix = ".svg", Common = "ui://CommonRes/";

    static readonly Lazy<FrozenDictionary<string, Lazy<IImage>>> Drawings = new(() => AssetLoader
        .GetAssets(new Uri($"avares://Mochuan.Client{Folder}"), null)
        .ToFrozenDictionary(file => Scheme + file.AbsolutePath[Folder.Length..^Suffix.Length], file => new Lazy<IImage>(() => Read(file))));

    public static IEnumerable<string> Addresses => Drawings.Value.Keys.Order(StringComparer.Ordinal);

    /// <summary>The package's own drawing, or else the common one of that name; null when there is neither.</summary>
    public static IImage? Find(string address)
    {
        if (!address.StartsWith(Scheme, StringComparison.Ordinal))
            return null;
        var name = address[(address.LastIndexOf('/') + 1)..];
        return (Drawings.Value.GetValueOrDefault(address) ?? Drawings.Value.GetValueOrDefault(Common + name))?.Value;
    }

    static SvgImage Read(Uri file)
    {
        using var content = AssetLoader.Open(file);
        return new SvgImage(content);
    }
}
