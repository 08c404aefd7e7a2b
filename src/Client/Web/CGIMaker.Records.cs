using System.Globalization;
using System.Text;

namespace Mochuan.Client.Web;

public static partial class CGIMaker
{
    /// <summary>What the service answers when it cannot read a record.</summary>
    const int Unreadable = -3;

    /// <summary>Fetches a stored game record into a file and makes it the one that the record page opens.</summary>
    /// <returns>The service's result, 0 for success; null when another record has been chosen meanwhile.</returns>
    public static async Task<int?> WWWDownPlayerChessBook(ulong ItemID)
    {
        AppData.Inst.RecordChessID = ItemID;
        var id = ItemID.ToString(CultureInfo.InvariantCulture);
        var fields = Sign(new() { ["chessid"] = id, ["trans"] = id });
        // This page undoes the escapes twice.
        var query = WireText.Query(fields).Replace("%", "%25");
        var reply = ReadJson(await HttpRequest.Request(HttpRequest.RequestType.Get, GameUrlConfigManager.Inst.CGI_RootUrl + "/chessbook/KVWQFetchChess" + query, null));

        if (reply.GetJsonInt("result") is not 0 and var failure)
            return failure;
        var record = reply.GetJsonString("chess");
        if (!record.TrimStart().StartsWith('('))
            return Unreadable;
        var path = FileManager.Inside(FileManager.GetChessPath(), id + ".sgf");
        AtomicFile.Write(path, Encoding.UTF8.GetBytes(record));
        if (AppData.Inst.RecordChessID != ItemID)
            return null;
        AppData.Inst.m_strChessName = path;
        AppData.Inst.OrlenJingjie = reply.GetJsonInt("essence");
        return 0;
    }
}
