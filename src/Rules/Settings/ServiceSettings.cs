namespace Mochuan.Rules;

/// <summary>What a deployment decides: where the service is, and the channel and keys that it knows this client by.</summary>
/// <remarks>The packaged file holds the defaults; entries of the profile's settings.json replace them.</remarks>
public sealed class ServiceSettings : SingletonBase<ServiceSettings>
{
    const string Packaged = "Config/Service.json";
    const string OfProfile = "settings.json";

    static readonly JsonDocumentOptions WithComments = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    readonly Dictionary<WebHost, string> hosts = [];
    readonly Dictionary<string, string> keys = new(StringComparer.Ordinal);

    /// <summary>The distribution channel in every report and request.</summary>
    public int Channel { get; private set; }

    /// <summary>Gifts in live rooms stay out of sight.</summary>
    public bool IsChampionBlocked { get; set; } = true;

    /// <summary>For developers: a server on this machine draws thumbnails of problems.</summary>
    public bool HasCaptureServer { get; private set; }

    /// <summary>The folder that the capture server serves; empty for none.</summary>
    public string CaptureRoot { get; private set; } = "";

    /// <summary>No other service is set: the practice service of this machine answers.</summary>
    public bool IsPractice => hosts.Count == 0;

    /// <summary>The host's address without a closing slash; empty while the practice service has not started.</summary>
    public string Host(WebHost host) =>
        hosts.GetValueOrDefault(host) ?? hosts.GetValueOrDefault(WebHost.Main)
            ?? PracticeAddress.Read(World.Current.Folders.Shared)?.Web ?? "";

    /// <summary>Whether a page lies on one of the service's own hosts: only those may learn who the user is.</summary>
    public bool IsOwn(string address) => IsSafe(address) && Enum.GetValues<WebHost>().Any(host =>
        host is not (WebHost.Parlo or WebHost.YP or WebHost.Bexa)
        && Uri.TryCreate(Host(host), UriKind.Absolute, out var own) && own.Authority == new Uri(address).Authority);

    /// <summary>The practice service listens on another port each time it starts: what it named before is found at the present one.</summary>
    public string Present(string address) =>
        IsPractice && !HasCaptureServer
        && Uri.TryCreate(address, UriKind.Absolute, out var old) && old is { Scheme: "http", IsLoopback: true }
        && Host(WebHost.Main) is { Length: > 0 } now
            ? now + old.PathAndQuery
            : address;

    public string Key(string name) => keys.GetValueOrDefault(name, "");

    /// <summary>What signs a web request: the user, and the time or the id that the request names.</summary>
    public string Signature(object uid, object value) => FileMD5Helper.OfText(FormattableString.Invariant($"{uid}{value}{Key("requests")}"));

    protected override void Init()
    {
        using var packaged = World.Current.Folders.OpenPackaged(Packaged);
        if (packaged is not null)
            Take(packaged);

        var ofProfile = Path.Combine(World.Current.Folders.Private, OfProfile);
        if (!File.Exists(ofProfile))
            return;
        try
        {
            using var file = File.OpenRead(ofProfile);
            Take(file);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException or InvalidOperationException)
        {
            Log.Error($"{ofProfile} is left out: {error.Message}");
        }
    }

    void Take(Stream file)
    {
        using var document = JsonDocument.Parse(file, WithComments);
        foreach (var entry in document.RootElement.EnumerateObject())
            Take(entry);
    }

    void Take(JsonProperty entry)
    {
        switch (entry.Name)
        {
            case "servers" when entry.Value.ValueKind == JsonValueKind.Object:
                foreach (var host in entry.Value.EnumerateObject())
                    TakeHost(host.Name, host.Value.GetString());
                break;
            case "servers":
                TakeHost(nameof(WebHost.Main), entry.Value.GetString());
                break;
            case "channel" when Numbers.Read<int>(entry.Value.ToString()) is { } channel:
                Channel = channel;
                break;
            case "championBlocked":
                IsChampionBlocked = entry.Value.GetBoolean();
                break;
            case "captureServer":
                HasCaptureServer = entry.Value.GetBoolean();
                break;
            case "captureRoot":
                CaptureRoot = entry.Value.GetString() ?? "";
                break;
            case "keys":
                foreach (var key in entry.Value.EnumerateObject())
                    keys[key.Name] = key.Value.GetString() ?? "";
                break;
        }
    }

    /// <summary>Whether passwords and tokens may go to this address: without encryption only to this machine itself.</summary>
    public static bool IsSafe(string address) => Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && (uri.Scheme == "https" || (uri.Scheme == "http" && uri.IsLoopback));

    void TakeHost(string name, string? address)
    {
        if (string.IsNullOrEmpty(address))
            return;
        if (IsSafe(address) && Enum.TryParse<WebHost>(name, ignoreCase: true, out var host))
            hosts[host] = address.TrimEnd('/');
        else
            Log.Error($"The server setting {name} is left out: it takes an https address");
    }
}
