namespace Mochuan.Online.Web;

/// <summary>Lists, deletes and marks the records of the older sites. The replies go to <see cref="VSDKService.OnWWWHTTPCallBack"/>.</summary>
public static partial class CGIMaker
{
    const int ChessBookListReply = 271, TestDeleteReply = 1301, DeleteReply = 1302, FavoriteReply = 1303;

    public static Task WWWSearchPlayerChessBookList(int type, long lastCode, string name) => Search(urlMake(
        "requestQp", ("type", type), ("lastCode", lastCode), ("GradeLow", 0), ("GradeHigh", 0),
        ("FindUserName", ChessBookToBase64StringForUrl(Encoding.UTF8.GetBytes(name))), ("uid", 0)));

    public static Task WWWSearchChessBookList(int type, long? lastCode = null) =>
        Search($"requestqp/type/{type}" + (lastCode is null ? "" : $"/lastCode/{lastCode}"));

    public static Task WWWDeleteRecord(uint selfuin, uint uid, int accounttype, int clienttype, int gameid, int srctype, long chessid) =>
        PostToPlatform(DeleteReply, DeletePage(selfuin, uid, accounttype, clienttype, gameid, srctype, chessid));

    public static Task WWWGetDeleteRecordChess(uint selfuin, uint uid, int accounttype, int clienttype, int gameid, int srctype, long chessid) =>
        PostToPlatform(TestDeleteReply, DeletePage(selfuin, uid, accounttype, clienttype, gameid, srctype, chessid));

    public static Task WWWCollectOrClearFavoriteChess(long uid, string openid, string openkey, string chessid, string opttype) =>
        PostToPlatform(FavoriteReply, FavoritePage(uid, openid, openkey, chessid, opttype));

    static string DeletePage(uint selfuin, uint uid, int accounttype, int clienttype, int gameid, int srctype, long chessid) =>
        $"KVWQ_DeleteChess?uin={selfuin}&uid={uid}&accounttype={accounttype}&clienttype={clienttype}&gameid={gameid}"
        + $"&srctype={srctype}&chessid={chessid}&sign={Credential}";

    static string FavoritePage(long uid, string openid, string openkey, string chessid, string opttype) =>
        $"KVWQ_FavoriteChess?uid={uid}&opttype={WireText.Escape(opttype)}&openid={WireText.Escape(openid)}&openkey={WireText.Escape(openkey)}"
        + $"&chessid={WireText.Escape(chessid)}&sign={Credential}";

    static async Task Search(string page) =>
        VSDKService.OnWWWHTTPCallBack(ChessBookListReply, await HttpRequest.Request(HttpRequest.RequestType.Get, $"{OlderSite}/newqipu/{page}", null));

    static async Task PostToPlatform(int replyId, string page) =>
        VSDKService.OnWWWHTTPCallBack(replyId, await HttpRequest.Request(HttpRequest.RequestType.Post, OlderSite + PlatformPath + page, null));
}
