namespace WebRequestNew;

public static partial class BaseWebRequest
{
    /// <summary>A recorded sound as samples; null when there is no such sound.</summary>
    public static async Task<float[]?> GetAudioClip(string url, int timeout, Action<double>? progress = null) =>
        await WebClient.Inst.Get(url, TimeSpan.FromSeconds(timeout), progress) is { IsSuccess: true } reply ? WaveFile.Read(reply.Body) : null;
}
