using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Mochuan.Client.Web;

/// <summary>The configuration values in force: those that came with the client, overwritten by every copy that the service sends.</summary>
public sealed class RemoteConfig : SingletonBase<RemoteConfig>
{
    public const string BuiltIn = "Config/CommonInfo_wai.xml";

    readonly Dictionary<string, string> values = new(StringComparer.Ordinal);
    Dictionary<string, string> builtIn = [];
    readonly Dictionary<string, XElement> sections = new(StringComparer.Ordinal);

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
            LegacyQivwq.Log.Error($"This is no configuration: {error.Message}");
            return null;
        }
    }

    /// <summary>Values that the copy lacks keep what they were.</summary>
    public void Take(XElement root)
    {
        foreach (var section in root.Elements())
            sections[section.Name.LocalName] = section;
        foreach (var element in root.Descendants())
        {
            var path = string.Join('/', element.AncestorsAndSelf().Reverse().Skip(1).Select(part => part.Name.LocalName));
            foreach (var attribute in element.Attributes())
                values[$"{path}@{attribute.Name.LocalName}"] = attribute.Value;
        }
    }

    /// <param name="key">Such as "GameUrl/CallGMUrl@url".</param>
    public string Text(string key) => values.GetValueOrDefault(key, "");

    /// <summary>The built-in value where the service sent something that is no number.</summary>
    public int Number(string key) =>
        int.TryParse(Text(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
        || int.TryParse(builtIn.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out number)
            ? number
            : 0;

    /// <summary>An address; one like "pages:/a" stands on that host of the settings.</summary>
    public string Url(string key)
    {
        var address = Text(key);
        var colon = address.IndexOf(':');
        return colon > 0 && Enum.TryParse<WebHost>(address[..colon], ignoreCase: true, out var host)
            ? ServiceSettings.Inst.Host(host) + address[(colon + 1)..]
            : address;
    }

    /// <summary>The elements of this name in a section, from the latest copy that has the section.</summary>
    public IEnumerable<XElement> All(string section, string name) =>
        sections.GetValueOrDefault(section)?.Elements(name) ?? [];

    protected override void Init()
    {
        using var packaged = World.Current.Folders.OpenPackaged(BuiltIn);
        if (packaged is not null && Parse(packaged) is { } root)
            Take(root);
        else
            LegacyQivwq.Log.Error($"No built-in configuration: {BuiltIn}");
        builtIn = new(values, StringComparer.Ordinal);
    }
}
