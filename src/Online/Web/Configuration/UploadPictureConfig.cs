namespace Mochuan.Online.Web;

/// <summary>How large a photo of a board may be for one kind of recognition.</summary>
/// <param name="type">The kind, as the player reads it.</param>
/// <param name="resolution">Pixels of the longer side.</param>
/// <param name="maxKB">Kilobytes of the file.</param>
public sealed record UploadPictureConfig(string type, int resolution, int maxKB);
