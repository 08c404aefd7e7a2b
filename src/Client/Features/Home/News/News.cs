/*
 * Turns one JSON entry of the news list into a value and builds the address of its page. Read
 * fills the record and passes the thumbnail through Picture; Page picks between the video page and
 * the article's own address. As a record it compares by value, which NewsListIosModeController
 * uses to see whether a fetched page has changed.
 */
namespace Mochuan.Client.Features.Home;

/// <summary>One item of the news list.</summary>
public sealed record News(int Id, string Title, string CreateTime, string Author, string Thumb, string Url)
{
    public uint Click { get; init; }

    public uint CommentCount { get; init; }

    public uint ChildCommentCount { get; init; }

    public uint shareCount { get; init; }

    public int Flag_s { get; init; }

    /// <summary>
    /// Read from flag_t, whereas Flag_s comes from flag_s.
    /// </summary>
    public int IsEssence { get; init; }

    public string CategoryName { get; init; } = "";

    /// <summary>1 or more for a video, which has a page of its own.</summary>
    public int VideoLength { get; init; }

    // The item's ids for the video page

    public string rid { get; init; } = "";

    public string source_id { get; init; } = "";

    public static News Read(JsonElement item) => new(
        item.GetJsonInt("id"), item.GetJsonString("title"), item.GetJsonString("create_time"), item.GetJsonString("author"),
        Picture(item.GetJsonString("thumb")), item.GetJsonString("url"))
    {
        Click = item.GetJsonUint("click"),
        CommentCount = item.GetJsonUint("comment_count"),
        ChildCommentCount = item.GetJsonUint("child_comment_count"),
        shareCount = item.GetJsonUint("share"),
        Flag_s = item.GetJsonInt("flag_s"),
        IsEssence = item.GetJsonInt("flag_t"),
        CategoryName = item.GetJsonString("category_name"),
        VideoLength = item.GetJsonInt("time_length"),
        rid = item.GetJsonString("rid"),
        source_id = item.GetJsonString("source_id"),
    };

    /// <summary>Where the item is read or watched.</summary>
    public string Page()
    {
        // One reading of the clock serves both the proof and the address; with a second reading
        // the two could differ.
        var (uid, time) = (UserInfoData.Inst.Self.uid, UtilityTools.GetUtcTimeStamp());
        var sign = OwnPages.Proof(time, "news");
        return VideoLength > 0
            ? $"{ServiceSettings.Inst.Host(WebHost.Pages)}/mochuannews/mochuanBVideo.html?id={Id}&rid={Uri.EscapeDataString(rid)}"
                + $"&source_id={Uri.EscapeDataString(source_id)}&uid={uid},{time},{sign}&fullscreen=1"
            : OwnPages.WithReader(Url, $"uid={uid}&t={time}&knit={sign}&detail=true&fullscreen=1");
    }

    /// <summary>Some addresses lack the host, and some have another address in front of them.</summary>
    static string Picture(string thumb)
    {
        if (thumb.Length == 0)
            return "";
        var last = Math.Max(
            thumb.LastIndexOf("http://", StringComparison.OrdinalIgnoreCase),
            thumb.LastIndexOf("https://", StringComparison.OrdinalIgnoreCase));
        return last >= 0 ? thumb[last..] : $"{ServiceSettings.Inst.Host(WebHost.News)}/{thumb.TrimStart('/')}";
    }
}
