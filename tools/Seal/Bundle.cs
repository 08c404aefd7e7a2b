using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;

namespace Mochuan.Seal;

/// <summary>
/// A folder that macOS takes for one program. Its seal is a list of its files with their hashes, and the hash of that list in the
/// program's own signature. macOS calls a downloaded bundle without one damaged, and does not offer to open it all the same.
/// </summary>
public static class Bundle
{
    const string Code = "MacOS/", Resources = "Resources/";

    /// <summary>What the system itself writes into each list: which files need not be in it, and which of them are code.</summary>
    static readonly XElement
        Rules = Dict(
            ("^Resources/", True),
            (@"^Resources/.*\.lproj/", Rule(1000, "optional")),
            (@"^Resources/.*\.lproj/locversion.plist$", Rule(1100, "omit")),
            (@"^Resources/Base\.lproj/", Rule(1010)),
            ("^version.plist$", True)),
        Rules2 = Dict(
            (@".*\.dSYM($|/)", Rule(11)),
            (@"^(.*/)?\.DS_Store$", Rule(2000, "omit")),
            ("^(Frameworks|SharedFrameworks|PlugIns|Plug-ins|XPCServices|Helpers|MacOS|Library/(Automator|Spotlight|LoginItems))/", Rule(10, "nested")),
            ("^.*", True),
            (@"^Info\.plist$", Rule(20, "omit")),
            ("^PkgInfo$", Rule(20, "omit")),
            ("^Resources/", Rule(20)),
            (@"^Resources/.*\.lproj/", Rule(1000, "optional")),
            (@"^Resources/.*\.lproj/locversion.plist$", Rule(1100, "omit")),
            (@"^Resources/Base\.lproj/", Rule(1010)),
            ("^[^/]+$", Rule(10, "nested")),
            (@"^embedded\.provisionprofile$", Rule(20)),
            (@"^version\.plist$", Rule(20)));

    static XElement True => new("true");

    public static void Seal(string app)
    {
        var contents = Path.Combine(app, "Contents");
        var info = File.ReadAllBytes(Path.Combine(contents, "Info.plist"));
        var program = Code + Entry(info, "CFBundleExecutable");
        var files = Directory.EnumerateFiles(contents, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(contents, file).Replace('\\', '/'))
            .Where(file => file != program && file != "Info.plist" && !file.StartsWith("_CodeSignature/", StringComparison.Ordinal))
            .Order(StringComparer.Ordinal)
            .Select(file => (Name: file, Bytes: File.ReadAllBytes(Path.Combine(contents, file))))
            .ToList();
        if (files.Find(file => !IsCode(file.Name) && !IsResource(file.Name)) is { Name: { } stray })
            throw new InvalidDataException($"{stray} lies where a bundle has neither code nor resources.");

        var list = new XElement("plist", new XAttribute("version", "1.0"), Dict(
            ("files", Dict([.. files.Where(file => IsResource(file.Name)).Select(file => (file.Name, Data(SHA1.HashData(file.Bytes))))])),
            ("files2", Dict([.. files.Select(file => (file.Name, IsCode(file.Name) ? SealedCode(file.Bytes) : Dict(("hash2", Data(SHA256.HashData(file.Bytes))))))])),
            ("rules", Rules),
            ("rules2", Rules2)));
        var resources = new UTF8Encoding(false).GetBytes($"""
            <?xml version="1.0" encoding="UTF-8"?>
            <!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
            {list}

            """);
        Directory.CreateDirectory(Path.Combine(contents, "_CodeSignature"));
        File.WriteAllBytes(Path.Combine(contents, "_CodeSignature", "CodeResources"), resources);

        var path = Path.Combine(contents, program);
        File.WriteAllBytes(path, CodeSignature.Sign(File.ReadAllBytes(path), Entry(info, "CFBundleIdentifier"), info, resources));
    }

    static bool IsCode(string file) => file.StartsWith(Code, StringComparison.Ordinal);

    static bool IsResource(string file) => file.StartsWith(Resources, StringComparison.Ordinal);

    /// <summary>A library has its own signature. It is the one that was sealed if its hash is the same, on either kind of processor.</summary>
    static XElement SealedCode(byte[] library)
    {
        var hashes = CodeSignature.HashesOf(library).ToList();
        return Dict(
            ("cdhash", Data(hashes[0])),
            ("requirement", new XElement("string", string.Join(" or ", hashes.Select(hash => $"cdhash H\"{Convert.ToHexStringLower(hash)}\"")))));
    }

    static string Entry(byte[] info, string key) =>
        ((XElement)XElement.Load(new MemoryStream(info)).Descendants("key").Single(name => name.Value == key).NextNode!).Value;

    static XElement Dict(params (string Key, XElement Value)[] entries) =>
        new("dict", entries.SelectMany(entry => new[] { new XElement("key", entry.Key), new XElement(entry.Value) }));

    static XElement Data(byte[] bytes) => new("data", Convert.ToBase64String(bytes));

    static XElement Rule(int weight, string? effect = null) =>
        effect is null ? Dict(("weight", new("real", weight))) : Dict((effect, True), ("weight", new("real", weight)));
}
