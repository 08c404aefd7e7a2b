using System.Xml;
using System.Xml.Linq;

namespace Mochuan.Rules;

/// <summary>The configuration values in force: those that came with the client, overwritten by every copy that the service sends.</summary>
public sealed class RemoteConfig : SingletonBase<RemoteConfig>
{
    public const string BuiltIn = "Config/CommonInfo_wai.xml";

    /// <summary>Red packets that the service has hidden stay hidden until the client starts anew.</summary>
    const string RedPackets = "IsShowRedPackt@value", Hidden = "0";

    /// <summary>Sections that may stand at any depth; all others are children of the root.</summary>
    static readonly string[] AtAnyDepth = ["PCDefaultHeaderUrl_Png", "JieshuoFang", "Kaiguan", "QgwGameChoiceSceneList_V3"];

    /// <summary>Sections in which a repeated element overwrites the earlier one; elsewhere the first counts.</summary>
    static readonly string[] LastCounts =
        ["NetStateConfig", "GameSvrMGrConfig", "FGUIWebInfoConfig", "PCDefaultHeaderUrl_Png", "Orlenfupan", "Kaiguan"];

    readonly Dictionary<string, string> values = new(StringComparer.Ordinal);
    Dictionary<string, string> builtIn = [];
    XElement packagedCopy = new("Root"), latestCopy = new("Root");

    /// <summary>Null for anything that is no configuration.</summary>
    public static XElement? Parse(Stream content)
    {
        try
        {
            using var reader = XmlReader.Create(content, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
            return XElement.Load(reader) is { Name.LocalName: "Root" } root ? root : null;
        }
        catch (XmlException error)
        {
            Log.Error($"This is no configuration: {error.Message}");
            return null;
        }
    }

    /// <summary>Values that the copy lacks keep what they were.</summary>
    public void Take(XElement root)
    {
        latestCopy = root;
        var seen = new HashSet<string>(StringComparer.Ordinal);
        foreach (var element in root.Descendants())
        {
            var names = element.AncestorsAndSelf().Reverse().Skip(1).Select(part => part.Name.LocalName).ToArray();
            var section = Math.Max(0, Array.FindIndex(names, name => AtAnyDepth.Contains(name)));
            var path = string.Join('/', names[section..]);
            if (!seen.Add(path) && !LastCounts.Contains(names[section]))
                continue;
            foreach (var attribute in element.Attributes())
            {
                var key = $"{path}@{attribute.Name.LocalName}";
                if (key != RedPackets || Text(key) != Hidden)
                    values[key] = attribute.Value;
            }
        }
    }

    /// <param name="key">Such as "GameUrl/CallGMUrl@url".</param>
    public string Text(string key) => values.GetValueOrDefault(key, "");

    /// <summary>The built-in value where the service sent something that is no number.</summary>
    public int Number(string key) => Numbers.Read<int>(Text(key)) ?? Numbers.Read<int>(builtIn.GetValueOrDefault(key)) ?? 0;

    /// <summary>An interval or a time-out. Zero or less would flood the service or fail every request, so the built-in value is used then.</summary>
    public int Length(string key) => Numbers.Read<int>(Text(key)) is int length and > 0 ? length : Numbers.Read<int>(builtIn.GetValueOrDefault(key)) ?? 1;

    public static int? Number(XElement element, string attribute) => Numbers.Read<int>((string?)element.Attribute(attribute));

    /// <summary>An address; one like "pages:/a" stands on that host of the settings.</summary>
    public string Url(string key) => OnItsHost(Text(key));

    /// <summary>The address that came with the client, whatever the service has sent since.</summary>
    public string BuiltInUrl(string key) => OnItsHost(builtIn.GetValueOrDefault(key, ""));

    static string OnItsHost(string address)
    {
        var colon = address.IndexOf(':');
        return colon > 0 && Enum.TryParse<WebHost>(address[..colon], ignoreCase: true, out var host)
            ? ServiceSettings.Inst.Host(host) + address[(colon + 1)..]
            : address;
    }

    /// <summary>A section as the latest copy has it, then as it came with the client.</summary>
    public IEnumerable<XElement> Sections(string section) =>
        new[] { latestCopy, packagedCopy }.SelectMany(copy => AtAnyDepth.Contains(section) ? copy.Descendants(section) : copy.Elements(section));

    /// <summary>The elements of this name in the section that is in force.</summary>
    public IEnumerable<XElement> All(string section, string name) => Sections(section).Take(1).Elements(name);

    protected override void Init()
    {
        using var packaged = World.Current.Folders.OpenPackaged(BuiltIn);
        if (packaged is not null && Parse(packaged) is { } root)
            Take(packagedCopy = root);
        else
            Log.Error($"No built-in configuration: {BuiltIn}");
        builtIn = new(values, StringComparer.Ordinal);
    }
}
