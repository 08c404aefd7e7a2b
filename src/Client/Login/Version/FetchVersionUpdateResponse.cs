namespace Mochuan.Client.Login;

/// <summary>What the service says about this version.</summary>
public sealed class FetchVersionUpdateResponse(JsonElement json)
{
    public UpdateType update_type { get; } = (UpdateType)json.GetJsonInt("update_type");

    public string target_version { get; } = json.GetJsonString("target_version");

    /// <summary>Where the new version can be had.</summary>
    public string install_url { get; } = json.GetJsonBase64String("install_url");

    /// <summary>The update is left to the app market of this name, on a host that has markets.</summary>
    public string? appstore_url { get; } = json.GetJsonInt("install_type") == 1 ? json.GetJsonBase64String("appstore_url") : null;

    public string update_content { get; } = json.GetJsonBase64String("update_content");

    /// <summary>This version is in store review.</summary>
    public bool in_review { get; } = json.GetJsonInt("in_review") != 0;
}
