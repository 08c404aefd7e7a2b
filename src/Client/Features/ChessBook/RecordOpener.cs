/*
 * Downloads a stored game, opens the replay page on it and then fetches its comments. Both Open
 * methods take a number before they wait for the download, and go on to Show only if no later call
 * has taken another. Show sets Opened before it asks for the comments, because FetchComments
 * compares its id with Opened when the answer comes and drops comments on a record that is no
 * longer the open one.
 */
using LegacyQivwq;

namespace Mochuan.Client.Features.ChessBook;

/// <summary>Fetches a record and its comments and opens the replay page on it. Of several asked for, the last one opens.</summary>
public sealed partial class RecordOpener : SessionSingleton<RecordOpener>
{
    int lastAsked;

    /// <summary>The record that the replay page was last opened on.</summary>
    public PCChessBook? Opened { get; private set; }

    /// <param name="from">The list of AI reports that the page leads back to.</param>
    /// <param name="isFupan">Opened right after the game.</param>
    public async void Open(PCChessBook book, ChessReportType from = ChessReportType.NULL, bool isFupan = false)
    {
        var asked = ++lastAsked;
        if (await Download(book._id).For(this) is { } record && IsWanted(asked))
            Show(record, book, from, isFupan);
    }

    /// <summary>For callers without a summary: the record itself names its players.</summary>
    public async void Open(ulong id)
    {
        var asked = ++lastAsked;
        if (await Download((long)id).For(this) is not { } record || !IsWanted(asked))
            return;
        // The downloaded file is read here only to build the summary that Show needs.
        var game = new Game();
        CSGF.LoadSGF(record.Path, new ChessData(), game);
        Show(record, new((long)id, Player(game.blackPlayer), Player(game.whitePlayer)) { _desc = game.gameName }, ChessReportType.NULL, isFupan: false);

        // The uid and the country are not taken from the file and are set to 0.
        static ChessBookPlayer Player(PlayerInfo player) => new(0, player.grade, player.nickname, player.username, 0);
    }

    /// <summary>
    /// If record A takes 1 and record B takes 2 before A has come, A finds lastAsked at 2 and is
    /// not shown, whichever download ends first.
    /// </summary>
    bool IsWanted(int asked) => asked == lastAsked && AppUIManager.Inst.IsWaitedFor;

    Task<OpenedRecord?> Download(long id)
    {
        Ring.Show(WebClient.OutOfTime);
        LegacyTCPService.Inst.Request(
            MsgTypeID.MTID_CS_ESSENCE_BROWSER_QIPU_NOTIFY, new proto.EssenceQipu { uid = UserInfoData.Inst.Self.uid, qipu = id, type = CorvinCommon.GetClientType });
        return CGIMaker.WWWDownPlayerChessBook((ulong)id);
    }

    void Show(OpenedRecord record, PCChessBook book, ChessReportType from, bool isFupan)
    {
        Opened = book;
        RecentRecords.SaveChessBookList(book);
        PCChessBookManager.Inst.commenttype = book.commenttype;
        var players = book.Players();
        if ((isFupan || from != ChessReportType.NULL) && players.blackUid > 0)
        {
            CGIMaker.FetchPCPlayerInfoReq(players.blackUid);
            CGIMaker.FetchPCPlayerInfoReq(players.whiteUid);
        }
        // The result passes on only the endings that have no margin: -1, -2 and -3 go through,
        // while a win by points, such as 5, becomes 0.
        Entrances.Open.Replay(record with
        {
            Players = players,
            GameType = (int)book._gameType,
            RoomType = book.commenttype,
            Result = book._points is >= -3 and <= -1 ? book._points : 0,
            IsFupan = isFupan,
        }, from);
        GetChessBookRichCommentById(book._id);
    }

    void GetChessBookRichCommentById(long id) => FetchComments(id, GameUrlConfigManager.Inst.CGI_RootUrl + "/chessbook/FetchChessVoice2");

    /// <summary>
    /// Serves both comment pages, which take the same signed chessid.
    /// </summary>
    async void FetchComments(long id, string page)
    {
        var address = page + WireText.Query(CGIMaker.Sign(new() { ["chessid"] = id }));
        var answer = await HttpRequest.Ask(this, HttpRequest.RequestType.Get, address).Quietly();
        // A missing reply is parsed as an empty text, and the board is refreshed only if the
        // parser reports success.
        if (Opened?._id == id && RoomManage.getChessbookRoom.GetChessData().ParseMainBranchRichCommentFromJsonUTF8(answer.Reply ?? ""))
            Msgs.Inst.Fire(eEventType.GRANDSTAND_FGUI_REFRESH_BOARD);
    }
}
