namespace Mochuan.Client.Ui;

public sealed partial class FguiVideoPlayer
{
    /// <summary>Plays a file that came with the client.</summary>
    public async void PlayStreamingAssets(string relativePath, bool loop = false)
    {
        if (relativePath.Length == 0)
            return;
        // The engine reads only files and addresses.
        var file = FileManager.Inside(FileManager.GetFilePath("PackagedVideos"), relativePath);
        if (await WebRequestNew.BaseWebRequest.CopyFile(relativePath, file).For(this))
            Play(file, loop);
        else
            Fail($"no video {relativePath} came with the client");
    }

    /// <summary>Plays one of the client's own videos.</summary>
    public void PlayClip(string clip, bool loop = false) => PlayStreamingAssets(clip, loop);
}
