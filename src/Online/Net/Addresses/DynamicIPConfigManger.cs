using System.Text.Json;

namespace Mochuan.Online.Net;

/// <summary>The address table: where the gateway, the two older servers and the web service are.</summary>
/// <remarks>The service hands out a list at every start; it counts at once and, from its file, at the next start.</remarks>
public sealed class DynamicIPConfigManger : SingletonBase<DynamicIPConfigManger>
{
    const string FileName = "CommonInfo.ini.2";

    static readonly Dictionary<string, object?> NoFields = [];

    List<DynamicIPConfig> _IPConfigs = [];

    /// <summary>The base of web addresses, without a closing slash.</summary>
    public string GetHttpHeader() => GetIPConfigByType(ServiceType.HTTP_HEADER).IP;

    public DynamicIPConfig GetIPConfigByType(ServiceType servertype) =>
        _IPConfigs.Find(entry => entry.ServerType == servertype)
            ?? (ServiceSettings.Inst.IsPractice ? OfPractice(servertype) : BuiltIn(servertype));

    /// <summary>Asks the service for its list.</summary>
    public async Task PullAndSaveServerConfig()
    {
        // The practice service has its own file, which always holds the ports of its present run.
        if (ServiceSettings.Inst.IsPractice)
            return;
        foreach (var host in new[] { WebHost.Main, WebHost.Configuration })
        {
            var reply = await HttpRequest.Request(HttpRequest.RequestType.Post, ServiceSettings.Inst.Host(host) + "/cgi/FetchQivwqCfg2", NoFields);
            if (JsonFields.ReadJson(reply).GetJsonBase64("common_info") is not { Length: > 0 } list || Read(list) is not { } entries)
                continue;
            // An empty list leads back to the built-in addresses, from the next start on.
            if (entries.Count > 0)
                _IPConfigs = entries;
            await AtomicFile.TryWrite(FileManager.GetDownLoadConfigFilePath(FileName), list);
            return;
        }
    }

    protected override void Init()
    {
        if (!ServiceSettings.Inst.IsPractice && FileManager.TryRead(FileManager.GetDownLoadConfigFilePath(FileName)) is { } list)
            _IPConfigs = Read(list) ?? [];
    }

    /// <summary>The usable entries of a list; null when it cannot be read. Each is checked, since login tokens go to these addresses.</summary>
    static List<DynamicIPConfig>? Read(byte[] json)
    {
        try
        {
            using var list = JsonDocument.Parse(json);
            return [.. list.RootElement.EnumerateArray().Select(Entry).Where(IsSound)];
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            Log.Error($"The address table cannot be read: {error.Message}");
            return null;
        }
    }

    static DynamicIPConfig Entry(JsonElement entry) => new(
        (ServiceType)entry.GetJsonInt("ServerType"), entry.GetJsonString("IP").TrimEnd('/'), entry.GetJsonInt("Port"));

    static bool IsSound(DynamicIPConfig entry) => entry is { Port: > 0 and <= ushort.MaxValue } && entry.ServerType switch
    {
        ServiceType.HTTP_HEADER => Uri.TryCreate(entry.IP, UriKind.Absolute, out var web) && web.Scheme == Uri.UriSchemeHttps,
        ServiceType.QGW_IP or ServiceType.OLD_TRANSIT_IP or ServiceType.OLD_CHAT_IP =>
            Uri.CheckHostName(entry.IP) is UriHostNameType.Dns or UriHostNameType.IPv4,
        _ => false,
    };

    static DynamicIPConfig OfPractice(ServiceType servertype)
    {
        var practice = PracticeAddress.Read(World.Current.Folders.Shared) ?? new PracticeAddress("", 0, 0, 0);
        return servertype switch
        {
            ServiceType.HTTP_HEADER => new(servertype, practice.Web, 0),
            ServiceType.QGW_IP => new(servertype, PracticeAddress.Host, practice.Gateway),
            ServiceType.OLD_TRANSIT_IP => new(servertype, PracticeAddress.Host, practice.Transit),
            _ => new(servertype, PracticeAddress.Host, practice.Chat),
        };
    }

    /// <summary>Without a list the servers are looked for where the web service is, on the ports of the region.</summary>
    static DynamicIPConfig BuiltIn(ServiceType servertype)
    {
        var web = ServiceSettings.Inst.Host(WebHost.Main);
        var isMainland = LanguageLoader.GetDeviceLanguage() == UILanguage.ChineseSimplified;
        return servertype switch
        {
            ServiceType.HTTP_HEADER => new(servertype, web, 443),
            ServiceType.QGW_IP => new(servertype, new Uri(web).Host, isMainland ? 30001 : 3001),
            ServiceType.OLD_TRANSIT_IP => new(servertype, new Uri(web).Host, isMainland ? 8010 : 8110),
            _ => new(servertype, new Uri(web).Host, 8010),
        };
    }
}
