/*
 * Talks to the photo recognition service: the uses left, the upload of a picture, the fetch of its
 * result and the count of a board. Read turns the web replies of the last three into JSON or null,
 * while GetPhotoNum reads its own. Uploading and fetching also send the Sender fields, built
 * afresh for each call.
 */
namespace Mochuan.Client.Features.Ai;

/// <summary>The forms of the recognition service. Each ends with null when no answer came. They carry the web key, so none is logged.</summary>
static class PhotoCommand
{
    const int GameId = 369;

    static GameUrlConfigManager Urls => GameUrlConfigManager.Inst;

    /// <summary>
    /// Account type 5 is sent as 3; other types go out as they are.
    /// </summary>
    static (string, object)[] Sender =>
    [
        ("webskey", CorvinCommon.Inst.Sign),
        ("gameid", GameId),
        ("accounttype", CorvinCommon.PlatformInfo.AccountType is var type and not 5 ? type : 3),
        ("clienttype", CorvinCommon.PlatformInfo.ClientType),
    ];

    /// <summary>The recognitions that are left today.</summary>
    public static async Task<int?> GetPhotoNum()
    {
        var reply = JsonFields.ReadJson(await HttpRequest.Request(
            HttpRequest.RequestType.Post, Urls.PhotoRecognitionLeftNumUrl, new Dictionary<string, object?> { ["uid"] = $"{Uid}" }));
        // A result other than 0 counts as no answer, so the caller gets null and not a number.
        return reply.GetJsonResult() == 0 ? reply.GetJsonInt("num") : null;
    }

    public static Task<JsonElement?> UploadPicture(byte[] picture, int size) => Read(WebClient.Inst.PostForm(
        Urls.QivPhotoRecognitionUrl_Test,
        [("cmd", "submit"), ("qipan", size), ("uid", Uid), .. Sender],
        ("picture", picture),
        fileName: "cropping.jpg",
        fileType: "image/jpg"));

    public static Task<JsonElement?> GetRecognitionResult(string reserve) => Read(WebClient.Inst.PostFields(
        Urls.QivPhotoRecognitionUrl,
        [("cmd", "get"), ("uid", Uid), ("uin", UserInfoData.Inst.Self.gameuin), .. Sender, ("reserve", reserve)]));

    /// <summary>Who owns each point, and black's stones and territory together.</summary>
    public static async Task<(string Owners, string Count)?> SendTrendReq(BoardData board)
    {
        // A missing answer goes on as a default element, so that the check at the end decides for
        // all cases.
        var reply = await Read(WebClient.Inst.PostFields(
            Urls.PhotoRecognitionTrendUrl,
            [("komi", 0), ("blackcapture", 0), ("whitecapture", 0), ("statusstring", board.GetPieces()), ("boardsize", board.size)])) ?? default;
        var (owners, count) = (reply.GetJsonString("ChinaResultString"), reply.GetJsonString("ShuZi"));
        return reply.GetJsonResult() == 0 && owners.Length > 0 && count.Length > 0 ? (owners, count) : null;
    }

    /// <summary>
    /// Null when the request failed or its text holds no result. A result other than 0 is still
    /// returned, so callers have to check it themselves.
    /// </summary>
    static async Task<JsonElement?> Read(Task<WebReply> request) =>
        await request is { IsSuccess: true } reply && JsonFields.ReadJson(reply.Text) is var json && json.GetJsonResult() is not null ? json : null;
}
