namespace WebRequestNew;

/// <summary>The other kinds of request. Time-outs are seconds.</summary>
public static partial class BaseWebRequest
{
    /// <summary>Past the picture cache; null when there is no such picture.</summary>
    public static async Task<WebPicture?> GetTexture(string url, int timeout, Action<double>? progress = null) =>
        await WebClient.Inst.Get(url, TimeSpan.FromSeconds(timeout), progress) is { IsSuccess: true } reply ? WebPicture.Decode(reply.Body) : null;

    public static Task<WebReply> GetHeadFile(string url, int timeout) => WebClient.Inst.Send(HttpMethod.Head, url, null, TimeSpan.FromSeconds(timeout));

    public static async Task<WebReply> Upload(string url, byte[] bytes)
    {
        using var body = new ByteArrayContent(bytes) { Headers = { ContentType = new("application/octet-stream") } };
        return await WebClient.Inst.Send(HttpMethod.Post, url, body);
    }

    /// <summary>False when nothing came or it cannot be kept; a file that is there stays then.</summary>
    public static async Task<bool> Download(string url, string savePath, int timeout, Action<double>? progress = null) =>
        await WebClient.Inst.Get(url, TimeSpan.FromSeconds(timeout), progress) is { IsSuccess: true, Body.Length: > 0 } reply
        && await AtomicFile.TryWrite(savePath, reply.Body);

    public static Task<bool> CopyFile(string inPath, string outPath) => World.Current.Folders.Unpack(inPath, outPath);
}
