/*
 * Turns a tab choice, a reload or a wish for more rows into a web request, and stores the answer
 * in the shared NewChessBookListModel. SetType shows what the model already holds before it asks
 * for the first page. The user may change tabs during the request, so an answer is stored under
 * the type it was asked for, but shown only while that type is current.
 */
using proto.chessbook;

namespace Mochuan.Client.Features.ChessBook;

/// <summary>Fetches one user's lists of records page by page.</summary>
public sealed class NewChessBookListController(ChessListPanel view, User user) : Component
{
    /// <summary>
    /// The requests under way. A pair that is in here is not sent again until its answer or failure
    /// has come.
    /// </summary>
    readonly HashSet<(ClickType Type, long LastId)> asked = [];

    public ClickType currentType { get; private set; }

    public ChessList GetCurrentChessList() => NewChessBookListModel.Inst.GetChessList(user.uid, currentType);

    /// <summary>Shows what is known of a list, and asks for its first page.</summary>
    public void SetType(ClickType type)
    {
        currentType = type;
        view.ShowFromTop(GetCurrentChessList());
        Reload();
    }

    public void Reload() => GetChessBookList(currentType, ChessList.FirstPage);

    /// <summary>
    /// A list with more to come is continued after its last id. Any other, also one whose first
    /// load failed, is asked for from the start again.
    /// </summary>
    public void GetChessBookListByCurrentType() =>
        GetChessBookList(currentType, GetCurrentChessList() is { HasMore: true } list ? list.LastId : ChessList.FirstPage);

    /// <summary>Whether the page is about this player.</summary>
    public bool IsOwner(ChessBookPlayer player) =>
        player.Uid > 0 && (player.Uid == user.uid || player.Uid.ToString(CultureInfo.InvariantCulture) == user.sureuid);

    public string TypeLabel(PCChessBook book) => currentType is ClickType.myzhannei or ClickType.zhiye or ClickType.person2
        ? StrUtil.GetStr("{0}-{1}", StrUtil.GetStr(book.IsFlyCutter ? "飞刀" : "围棋"), book.PlayType())
        : book.PlayType();

    public void Open(PCChessBook book)
    {
        PCChessBookManager.Inst.clicktype = currentType;
        // Null makes ShowAgain lead back to the user's own screen instead of another user's
        // window.
        NewChessBookListModel.Inst.user = user.uid == UserInfoData.Inst.Self.uid ? null : user;
        RecordOpener.Inst.Open(book);
    }

    /// <summary>
    /// The three person types have numbers of the client's own and are mapped by name. The rest are
    /// cast, so their numbers in ClickType are what is sent: zhiye goes out as 2. Renumbering them
    /// would ask for other lists.
    /// </summary>
    static EnChessBookType GetFieldType(ClickType type) => type switch
    {
        ClickType.person1 => EnChessBookType.CHESSBOOK_MATCH,
        ClickType.person2 => EnChessBookType.CHESSBOOK_OTHERPLAYER,
        ClickType.person3 => EnChessBookType.CHESSBOOK_RECORDER,
        _ => (EnChessBookType)type,
    };

    async void GetChessBookList(ClickType type, long lastId)
    {
        if (!asked.Add((type, lastId)))
            return;
        var address = CGIMaker.ChessBookAddress("KVWQFetchChessList", Fields(type, lastId));
        var answer = await HttpRequest.Ask(this, HttpRequest.RequestType.Get, address).Quietly();
        asked.Remove((type, lastId));
        if (answer.Reply is not { } reply)
        {
            if (type == currentType)
                view.ShowNoAnswer();
            return;
        }
        var rows = JsonFields.ReadJson(reply).GetJsonList("chesslist");
        // Rows without an id become null and are left out by OfType, but fullness is counted
        // before that. Of 70 rows with 2 left out, 68 are stored and the page still counts as
        // full.
        NewChessBookListModel.Inst.GetChessList(user.uid, type)
            .Take(lastId, [.. rows.Select(PCChessBook.ChangeChees).OfType<PCChessBook>()], isFull: rows.Length >= ChessList.PAGECOUNT);
        if (type == currentType)
            view.UpdateUI(GetCurrentChessList());
    }

    Dictionary<string, object?> Fields(ClickType type, long lastId)
    {
        var fields = new Dictionary<string, object?> { ["type"] = (int)GetFieldType(type), ["fetchnum"] = ChessList.PAGECOUNT };
        switch (type)
        {
            case ClickType.myzhannei:
                fields["dstuid"] = user.uid;
                break;
            case ClickType.Recorded or ClickType.person3:
                (fields["dstuid"], fields["recorderuid"]) = (0, user.uid);
                break;
            case ClickType.person1 or ClickType.person2:
                // The mark says which of the two lists is kept under the user's linked account.
                fields["dstuid"] = user.mark == (type == ClickType.person1 ? 1 : 2) ? user.sureuid : user.uid;
                (fields["frommobile"], fields["username"]) = (1, user.userName);
                break;
        }
        // FirstPage is a mark used inside the client; the first page is asked for by leaving
        // lastCode out.
        if (lastId != ChessList.FirstPage)
            fields["lastCode"] = lastId;
        return fields;
    }
}
