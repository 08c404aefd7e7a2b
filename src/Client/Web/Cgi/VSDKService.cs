using System.Text;

namespace Mochuan.Client.Web;

/// <summary>Takes the replies to the requests of <see cref="CGIMaker"/>: a record becomes a file, a player an event of the bus.</summary>
public static partial class VSDKService
{
    const int NoSuchRecord = -3;

    /// <summary>True when the record is stored and is still the one to open.</summary>
    public static async Task<bool> OnCGIDownloadPCChessManual(ulong chessId, string respone)
    {
        var reply = CGIMaker.ReadJson(respone);
        var path = reply.GetJsonResult() == 0 ? await Store(chessId, reply.GetJsonString("chess")) : null;
        if (AppData.Inst.RecordChessID != chessId)
            return false;
        Ring.Close();
        if (reply.GetJsonResult() is { } refusal and not (0 or NoSuchRecord))
        {
            Log.Error($"Record {chessId} was refused: {refusal}");
            return false;
        }
        if (path is null)
        {
            NewAlert.ShowAlert("棋谱读取失败", AlertType.Ok);
            return false;
        }
        AppData.Inst.m_strChessName = path;
        AppData.Inst.OrlenJingjie = reply.GetJsonInt("essence");
        return true;
    }

    public static void OnCGIQeruyChessPlayerInfo(string respone)
    {
        if (CGIMaker.PaserChessPlayerInfo(respone) is { } player)
            Msgs.Inst.Send(VSDKMessageEvnet.OnVSDKCGIQeruyChessPlayerInfo, player);
        else
            Log.Info("The account host knows no such player");
    }

    /// <summary>The record's file; null when it cannot be written. A text that is no record never replaces a stored one.</summary>
    static async Task<string?> Store(ulong chessId, string record)
    {
        var path = FileManager.Inside(FileManager.GetChessPath(), $"{chessId}.sgf");
        return record.TrimStart().StartsWith('(') && await AtomicFile.TryWrite(path, Encoding.UTF8.GetBytes(record)) ? path : null;
    }
}
