using LegacyQivwq;
using Mochuan.Client.Features.Records;

namespace Mochuan.Client.Features.ChessBook;

/// <summary>Fetches a record and its comments and opens the replay page on it. Of several asked for, the last one opens.</summary>
public sealed class RecordOpener : SessionSingleton<RecordOpener>
{
    const double RingSeconds = 1;

    /// <summary>The record that the replay page was last opened on.</summary>
    public PCChessBook? Opened { get; private set; }

    /// <param name="from">The list of AI reports that the page leads back to.</param>
    /// <param name="isFupan">Opened right after the game.</param>
    public async void Open(PCChessBook book, ChessReportType from = ChessReportType.NULL, bool isFupan = false)
    {
        if (await Download(book._id).For(this))
            Show(book, from, isFupan);
    }

    /// <summary>For callers without a summary: the record itself names its players.</summary>
    public async void Open(ulong id)
    {
        if (!await Download((long)id).For(this))
            return;
        var game = new Game();
        CSGF.LoadSGF(AppData.Inst.m_strChessName, new ChessData(), game);
        Show(new((long)id, Player(game.blackPlayer), Player(game.whitePlayer)) { _desc = game.gameName }, ChessReportType.NULL, isFupan: false);

        static ChessBookPlayer Player(PlayerInfo player) => new(0, player.grade, player.nickname, player.username, 0);
    }

    /// <summary>The comments on the open record as the older site has them.</summary>
    public void GetChessBookRichCommentByID(long id) => FetchComments(id, ServiceSettings.Inst.Host(WebHost.OlderSite) + "/chessbook/FetchChessVoice");

    static async Task<bool> Download(long id)
    {
        var (data, self) = (AppData.Inst, UserInfoData.Inst.Self);
        var shown = Inst.Opened;
        Ring.Show(RingSeconds);
        LegacyTCPService.Inst.Request(
            MsgTypeID.MTID_CS_ESSENCE_BROWSER_QIPU_NOTIFY, new proto.EssenceQipu { uid = self.uid, qipu = id, type = CorvinCommon.GetClientType });
        if (await CGIMaker.WWWDownPlayerChessBook((ulong)id))
            return true;
        // A replay page below the list goes on with its own record.
        if (data.RecordChessID == (ulong)id && shown is not null)
            data.RecordChessID = (ulong)shown._id;
        return false;
    }

    void Show(PCChessBook book, ChessReportType from, bool isFupan)
    {
        Opened = book;
        RecentRecords.SaveChessBookList(book);
        var data = AppData.Inst;
        data.ReportRoomType = from;
        data.IsFupan = isFupan;
        data.chessGameType = (int)book._gameType;
        data.pcChessbookPlayerInfo = book.Players();
        data.chessRoomType = PCChessBookManager.Inst.commenttype = book.commenttype;
        data.Chess_Recoder_Result = book._points is >= -3 and <= -1 ? book._points : 0;
        if ((isFupan || from != ChessReportType.NULL) && data.pcChessbookPlayerInfo is { blackUid: > 0 } players)
        {
            CGIMaker.FetchPCPlayerInfoReq(players.blackUid);
            CGIMaker.FetchPCPlayerInfoReq(players.whiteUid);
        }
        GoNotationController.Open();
        GetChessBookRichCommentById(book._id);
    }

    void GetChessBookRichCommentById(long id) => FetchComments(id, GameUrlConfigManager.Inst.CGI_RootUrl + "/chessbook/FetchChessVoice2");

    async void FetchComments(long id, string page)
    {
        var address = page + WireText.Query(CGIMaker.Sign(new() { ["chessid"] = id }));
        var reply = await HttpRequest.Ask(this, HttpRequest.RequestType.Get, address);
        if (Opened?._id == id && RoomManage.getChessbookRoom.GetChessData().ParseMainBranchRichCommentFromJsonUTF8(reply ?? ""))
            Msgs.Inst.Fire(eEventType.GRANDSTAND_FGUI_REFRESH_BOARD);
    }
}
