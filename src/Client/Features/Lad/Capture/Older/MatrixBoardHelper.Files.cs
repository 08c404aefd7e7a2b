namespace Mochuan.Client.Features.Lad;

/// <summary>Thumbnails as files, for lists that show a picture in place of a board.</summary>
public sealed partial class MatrixBoardHelper
{
    /// <summary>A long queue must not hold up the screen: one problem is drawn in so many frames.</summary>
    const int oneFrameProcessImageratio = 4;

    const string Placeholder = "ui://CommonRes/sign-logo";

    readonly Queue<string> _inputSGFList = [];

    public static string thumbnailPath => Path.Combine(World.Current.Folders.Cache, "ZadaruvThumbnail");

    /// <summary>The name of a problem's file. Unlike the runtime's own hash it is the same in every run.</summary>
    public static string KeyOf(string sgf)
    {
        Span<int> sums = [5381, 5381];
        foreach (var (index, unit) in sgf.TakeWhile(unit => unit != 0).Index())
            sums[index % 2] = unchecked(sums[index % 2] * 33) ^ unit;
        return unchecked(sums[0] + sums[1] * 1566083941).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The pictures of a folder by the problem's number, which is their name.</summary>
    public static Dictionary<int, string> ReadPreviewFiles(string path)
    {
        var previews = new Dictionary<int, string>();
        foreach (var file in Directory.EnumerateFiles(path))
            if (int.TryParse(Path.GetFileName(file), CultureInfo.InvariantCulture, out var id))
                previews.TryAdd(id, file);
        return previews;
    }

    /// <summary>False when the picture has yet to be drawn: the list asks again when the bus tells that the queue is done.</summary>
    public bool AsyncLoadThumbanilImageToMermory(string sgf, Picture place)
    {
        var key = KeyOf(sgf);
        if (sgf.Length > 0 && LoadLocalImageToCache(key) is { } picture)
        {
            place.Address = "";
            place.Show(picture.Image);
            return true;
        }
        place.Address = Placeholder;
        if (sgf.Length == 0 || _inputSGFList.Contains(sgf))
            return false;
        _inputSGFList.Enqueue(sgf);
        if (_inputSGFList.Count == 1)
            World.Current.Root.Run(DrawQueue());
        return false;
    }

    static WebPicture? LoadLocalImageToCache(string key)
    {
        var file = Path.Combine(thumbnailPath, key);
        if (!File.Exists(file))
            return null;
        var picture = ImageCacheMgr.Inst.GetTexture2DFromPool(key) ?? WebPicture.Decode(File.ReadAllBytes(file));
        if (picture is not null)
            ImageCacheMgr.Inst.AddTexture2DToPool(key, picture);
        return picture;
    }

    IEnumerator<Wait?> DrawQueue()
    {
        var hasNews = false;
        while (_inputSGFList.Count > 0)
        {
            for (var frame = 0; frame < oneFrameProcessImageratio; frame++)
                yield return Wait.Frame;
            hasNews |= OneFrameProcessOneSGF();
        }
        // Without this condition a text that cannot be drawn would be asked for again and again.
        if (hasNews)
            Msgs.Inst.Fire(eEventType.GRINGDER_STUDY_LIST_UPDATE_THUMB_COUNT);
    }

    bool OneFrameProcessOneSGF()
    {
        var sgf = _inputSGFList.Dequeue();
        if (Thumbnail(sgf) is not { } png)
            return false;
        Directory.CreateDirectory(thumbnailPath);
        File.WriteAllBytes(Path.Combine(thumbnailPath, KeyOf(sgf)), png);
        return true;
    }
}
