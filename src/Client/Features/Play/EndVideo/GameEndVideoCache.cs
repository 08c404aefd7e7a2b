using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>Fetches the players' end videos while their game runs, and keeps them for later games.</summary>
public sealed class GameEndVideoCache : SessionSingleton<GameEndVideoCache>
{
    const int LargestVideo = 32 << 20;

    static readonly TimeSpan DownloadTimeout = TimeSpan.FromMinutes(5);

    readonly HashSet<string> pending = new(StringComparer.Ordinal);

    static string CacheDir => FileManager.GetFilePath("GameEndVideos");

    /// <summary>The file where it has arrived, else the address itself.</summary>
    public static string GetPlayPath(string address) => GetLocalPath(address) ?? address;

    public static string GuessExt(string address) =>
        Path.GetExtension(address.Split('?')[0]) is { Length: > 1 and < 6 } ending && ending[1..].All(char.IsAsciiLetterOrDigit) ? ending : ".mp4";

    public void PrefetchFromPlayers(params GameUserInfo?[] players)
    {
        foreach (var videos in players.Select(EndVideos.Of).OfType<EndVideos>())
        {
            Prefetch(videos.Avatar).Forget();
            Prefetch(videos.Board).Forget();
        }
    }

    /// <summary>A download that fails is tried again in the next game.</summary>
    public async Task Prefetch(string address)
    {
        if (!UtilityTools.IsWebAddress(address) || GetLocalPath(address) is not null || !pending.Add(address))
            return;
        var reply = await WebClient.Inst.Send(HttpMethod.Get, address, null, DownloadTimeout, mostBytes: LargestVideo);
        if (reply is { IsSuccess: true, Body.Length: > 0 })
            await FileManager.CreateModelFile(CacheDir, FileName(address), reply.Body);
        pending.Remove(address);
    }

    static string FileName(string address) => UtilityTools.MD5_32(address).ToLowerInvariant() + GuessExt(address);

    static string? GetLocalPath(string address) => Path.Combine(CacheDir, FileName(address)) is var path && File.Exists(path) ? path : null;
}
