using proto.chessbook;
using StoneMove = proto.game.StoneMove;
using StoneMoveFlag = proto.game.StoneMoveFlag;

namespace Mochuan.Client.Features.Records;

/// <summary>The hand recorder: a game entered move by move, stored after every change, and uploaded when it is done.</summary>
public sealed class RecordChessController : SessionSingleton<RecordChessController>
{
    const int ChineseKomi = 375, JapaneseKomi = 650;

    ChessData? beforeLastChange;

    public RecordChessController() => Try = new TryMode(() => chessBookRoom, new RefBookRoom());

    /// <summary>The record being entered.</summary>
    public ChessbookRoom chessBookRoom { get; } = new();

    public TryMode Try { get; }

    public ShowRecordChessSource openSource { get; private set; }

    public Game Game => chessBookRoom.gameInfo;

    public bool CanUndo => beforeLastChange is not null || Record.setPiece.mainBranch.size > 0;

    ChessData Record => chessBookRoom.GetChessData();

    bool KeepsRecord => openSource == ShowRecordChessSource.recordchess;

    /// <summary>The handicap stones on their star points, row by row.</summary>
    public static vector<SetPiece> InitSetPiece(int handicap)
    {
        var board = new BoardData();
        board.Init(BoardSize.BS_19, handicap, new(), komi: 0, ChessRule.UNKOWN);
        return new(board.GetPieces().Index()
            .Where(point => point.Item == '1')
            .Select(point => new SetPiece(point.Index % BoardSize.BS_19, point.Index / BoardSize.BS_19, StoneColor.SC_BLACK)));
    }

    /// <summary>Opens the recorder on the unfinished record. Before the first move it asks for the rules, again if need be.</summary>
    public void ShowRecordChessPanel(ShowRecordChessSource type = ShowRecordChessSource.recordchess)
    {
        if (WindowManger.Inst.Find<RecordChessPanel>() is not null)
            return;
        openSource = type;
        var isStored = RecordChessStore.GetStorageChessInfo.Length > 0;
        var isRestored = InitChessInfo();
        var panel = new RecordChessPanel();
        AppUIManager.Inst.OpenFGUIByWindow(panel);
        if (KeepsRecord && Record.setPiece.mainBranch.size == 0)
            AppUIManager.Inst.OpenFGUIByWindow(new RecordRuleView(panel));
        if (KeepsRecord && isStored && !isRestored)
            Tips.Show(StrUtil.GetStr("棋谱读取失败"));
        ChessService.Inst.OfferWaiting();
    }

    /// <summary>Takes up the stored record; false, with an empty board, where there is none to be read.</summary>
    public bool InitChessInfo()
    {
        var (record, game) = (new ChessData(), new Game());
        var isRestored = KeepsRecord && RecordChessStore.GetStorageChessInfo.Length > 0 && RecordChessStore.Restore(record, game);
        if (!isRestored)
            record.Init();
        Try.ChangeTryStatus(TryStatus.TS_LIVE);
        Begin(game, record);
        return isRestored;
    }

    /// <summary>Begins a new record.</summary>
    /// <param name="handicap">0 an even game, 1 black first without komi, else the number of stones.</param>
    public void SaveRule(RecordDetails details, int handicap, bool chineseRule)
    {
        var game = new Game
        {
            status = GameStatus.GS_MIDGAME,
            rule = new()
            {
                handicap = handicap,
                initPieces = InitSetPiece(handicap),
                chessRule = chineseRule ? ChessRule.CHINA : ChessRule.JAPAN,
                komi = handicap != 0 ? 0 : chineseRule ? ChineseKomi : JapaneseKomi,
            },
        };
        details.WriteTo(game);
        var record = new ChessData();
        record.Init(game.rule);
        Begin(game, record);
        Store();
    }

    /// <summary>Enters a move, or tries it. In the record it takes the place of all moves after the one shown, if the user agrees.</summary>
    public void ConfirmPutStone(int row, int col)
    {
        if (Try.isTry)
            Try.PutStone(row, col);
        else if (Record.board.CanMoveAt(x: col, y: row))
            Replace(Try.MoveCount - Try.CurRoundNumInt, "这手棋会取代原来其后的{0}手。继续吗？", () =>
            {
                Change(() => Record.PutStone(x: col, y: row));
                Try.GoTo(Try.MoveCount);
            });
    }

    /// <summary>Takes back the last change of the record, and shows the position that it was made in. Before it, move after move goes.</summary>
    public void Undo()
    {
        if (!CanUndo)
            return;
        if (beforeLastChange is { } before)
            before.Clone(Record);
        else
        {
            Record.UnputTurn();
            Try.GoTo(Try.MoveCount);
        }
        beforeLastChange = null;
        Store();
        Try.GoTo(Try.CurRoundNumInt);
    }

    /// <summary>A pass is no move of the record: the next stone has the other colour. Like a move it can be taken back.</summary>
    public void Pass()
    {
        if (Try.isTry)
            Pass(Try.GetChessData);
        else
            Change(() => Pass(Record));

        static void Pass(ChessData line)
        {
            if (line.IsLastRound)
                line.SkipRound();
            else
                line.board.currStone = ChessUtil.GetOpponentStone(line.board.currStone);
        }
    }

    /// <summary>Begins to try moves from the position shown, or drops them.</summary>
    public void OnClickTry()
    {
        var toMove = Record.board.currStone;
        Try.ChangeTryStatus(Try.isTry ? TryStatus.TS_LIVE : TryStatus.TS_AI_TRY);
        if (Try.isTry)
            Try.GetChessData.setCurrStone(toMove);
    }

    /// <summary>Before the AI is asked: the moves tried join the record, and a new try begins after them.</summary>
    /// <param name="goOn">Does not run if later moves of the record would go and the user wants to keep them.</param>
    public void MergeTryToChessbook(Action goOn)
    {
        var tried = Try.GetChessData.setPiece.GetSetPieceSequence().Skip(Try.GameRound).ToList();
        var later = Record.setPiece.mainBranch.size - Try.GameRound;
        Replace(tried.Count > 0 ? later : 0, "试下的棋子将记入棋谱，原来其后的{0}手会被删除。继续吗？", () =>
        {
            if (tried.Count > 0)
                Change(() => tried.ForEach(move => Record.PutStone(move.x, move.y, move.side)));
            Try.ChangeTryStatus(TryStatus.TS_LIVE);
            OnClickTry();
            goOn();
        });
    }

    /// <summary>Hands the record over for upload; the next one begins empty.</summary>
    /// <param name="win">None for a draw.</param>
    public void SaveChess(RecordDetails details, StoneColor win)
    {
        var request = new AddRecordChessbookRequest
        {
            uid = UserInfoData.Inst.Self.uid,
            blacknick = details.BlackName,
            whitenick = details.WhiteName,
            title = details.Title,
            handicap = Game.rule.handicap,
            rule = Game.rule.IsChinaRule ? 1 : 0,
            winner = (int)win,
        };
        request.stone_moves.AddRange(Record.setPiece.initBranch.Select(stone => Move(stone, StoneMoveFlag.E_HANDICAP)));
        request.stone_moves.AddRange(Record.setPiece.mainBranch.Select(move => Move(move, StoneMoveFlag.E_NOMAL_MOVE)));
        ChessService.Inst.Upload(request);
        if (KeepsRecord)
            RecordChessStore.Clear();

        static StoneMove Move(SetPiece stone, StoneMoveFlag flag) =>
            new() { flag = flag, x = stone.x, y = stone.y, color = (proto.game.StoneColor)stone.side };
    }

    void Begin(Game game, ChessData record)
    {
        beforeLastChange = null;
        chessBookRoom.SetChessbookData(game, record);
    }

    /// <summary>Asks first when moves of the record would go.</summary>
    static void Replace(int moves, string question, Action goOn)
    {
        if (moves > 0)
            NewAlert.Confirm(StrUtil.GetStr(question, moves), goOn).DefaultToCancel();
        else
            goOn();
    }

    void Change(Action change)
    {
        beforeLastChange = Record.Clone();
        change();
        Store();
    }

    void Store()
    {
        if (KeepsRecord)
            RecordChessStore.StroageChessInfo(Record, Game);
    }
}
