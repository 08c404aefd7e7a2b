namespace Mochuan.Online.Web;

public static partial class CGIMaker
{
    const long LastAccountUid = 1_000_000_000;

    /// <summary>Fetches a stored game record into a file.</summary>
    /// <returns>Null when it cannot be had, and when another record has been chosen meanwhile.</returns>
    public static async Task<OpenedRecord?> WWWDownPlayerChessBook(ulong ItemID)
    {
        AppData.Inst.RecordChessID = ItemID;
        var id = ItemID.ToString(CultureInfo.InvariantCulture);
        var address = ChessBookAddress("KVWQFetchChess", new() { ["chessid"] = id, ["trans"] = id });
        var reply = await HttpRequest.Request(HttpRequest.RequestType.Get, address, null);
        return await VSDKService.OnCGIDownloadPCChessManual(ItemID, reply);
    }

    /// <summary>The signed address of a record or of a list of them. These pages URL-decode twice.</summary>
    public static string ChessBookAddress(string page, Dictionary<string, object?> fields) =>
        $"{GameUrlConfigManager.Inst.CGI_RootUrl}/chessbook/{page}{WireText.Query(Sign(fields)).Replace("%", "%25")}";

    /// <summary>Looks up a player of a record, unless the account is of the children's edition, which the account host does not know.</summary>
    public static void FetchPCPlayerInfoReq(long uin)
    {
        if (uin <= LastAccountUid)
            WWWFetchPCPlayerInfo(uin, name: "").Forget();
    }

    /// <summary>Looks a player up by uid or, where that is 0, by nickname. The answer comes on the bus.</summary>
    public static async Task WWWFetchPCPlayerInfo(long uid, string name)
    {
        if (uid == 0 && name.Length == 0)
            return;
        var player = uid != 0 ? FormattableString.Invariant($"uid/{uid}") : "nickname/" + UrlEncode(name);
        VSDKService.OnCGIQeruyChessPlayerInfo(
            await HttpRequest.Request(HttpRequest.RequestType.Get, $"{ServiceSettings.Inst.Host(WebHost.Accounts)}/user/getinfo/{player}", null));
    }

    /// <summary>Null for a reply that names no player.</summary>
    public static MsgCGIChessPlayerInfo? PaserChessPlayerInfo(string strData)
    {
        var json = JsonFields.ReadJson(strData);
        if (json.GetJsonLong("uid") == 0)
            return null;
        var player = new MsgCGIChessPlayerInfo
        {
            uid = json.GetJsonLong("uid"),
            gender = json.GetJsonInt("gender"),
            avatarid = json.GetJsonInt("avatarid"),
            avatar_md5 = json.GetJsonString("avatar_md5"),
            nickname = json.GetJsonString("nickname"),
            globalname = json.GetJsonString("globalname"),
            grade = json.GetJsonInt("grade"),
            suregrade = json.GetJsonInt("suregrade"),
            country = json.GetJsonInt("country"),
            occupation = json.GetJsonInt("occupation"),
            won = json.GetJsonInt("won"),
            lost = json.GetJsonInt("lost"),
            last_perf = json.GetJsonString("last_perf"),
            promotion_won = json.GetJsonInt("promotion_won"),
            promotion_lost = json.GetJsonInt("promotion_lost"),
            friend_won = json.GetJsonInt("friendly_won"),
            friend_lost = json.GetJsonInt("friendly_lost"),
            match_won = json.GetJsonInt("match_won"),
            match_lost = json.GetJsonInt("match_lost"),
            surename = json.GetJsonString("surename"),
            mark = json.GetJsonString("mark").Length > 0 ? json.GetJsonInt("mark") : -1,
            platalbum = json.GetJsonString("platalbum"),
            clienttype = json.GetJsonInt("clienttype"),
            ai = json.GetJsonInt("ai"),
        };
        // Accounts of the other kind of client have the same facts under other keys.
        return player.clienttype == 0 ? player : player with
        {
            nickname = json.GetJsonString("username"),
            globalname = json.GetJsonString("englishname"),
            grade = json.GetJsonInt("dan"),
            won = json.GetJsonInt("totalwin"),
            lost = json.GetJsonInt("totallost"),
            promotion_won = json.GetJsonInt("totalwin"),
            promotion_lost = json.GetJsonInt("totallost"),
            last_perf = string.Concat(json.GetJsonString("danrecentroundinfo").Select(game => game switch { '1' => "+", '0' => "-", _ => "" })),
        };
    }
}
