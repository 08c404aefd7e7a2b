using static Mochuan.Client.Ui.Board.TryStatus;

namespace Mochuan.Client.Ui.Board;

/// <summary>What the board of a screen shows: a room's game, a copy of it, or moves tried on that copy. The game's moves never change.</summary>
/// <param name="room">The room of the game.</param>
/// <param name="ownStudyRoom">For a screen that does not use the shared study room.</param>
public sealed class TryMode(Func<Room> room, RefBookRoom? ownStudyRoom = null)
{
    /// <summary>The status or the position shown is another one.</summary>
    public event Action? Changed;

    public TryStatus CurTryStatus { get; private set; }

    public bool isTry => CurTryStatus != TS_LIVE;

    /// <summary>The main line as it was when the trying began.</summary>
    public ChessData OriginChessdata { get; } = new();

    /// <summary>The tried line as it was last kept by <see cref="Rebase"/>.</summary>
    public ChessData AIChessdata { get; } = new();

    /// <summary>The record shown.</summary>
    public ChessData GetChessData => CurTryStatus switch
    {
        TS_ORIGIN => OriginChessdata,
        TS_AI_TRY => StudyRoom.GetChessData(),
        _ => room().GetChessData(),
    };

    /// <summary>The number of the last move shown.</summary>
    public int CurRoundNumInt => GetChessData.setPiece.GetLastViewRound();

    /// <summary>The number of the last move of the line shown.</summary>
    public int MoveCount => GetChessData.setPiece.GetLastRound() - 1;

    /// <summary>The move of the game that is shown, or that the variation shown follows.</summary>
    public int GameRound => CurTryStatus == TS_AI_TRY ? GetChessData.setPiece.BranchFirstRound - 1 : CurRoundNumInt;

    /// <summary>A variation has begun: <see cref="StopAiStudy"/> leads out of it.</summary>
    public bool IsInVariation => CurTryStatus == TS_AI_TRY;

    /// <summary>What the button of <see cref="StopAiStudy"/> reads.</summary>
    public string StudyButtonText => StrUtil.GetStr(IsInVariation ? "结束试下" : "开始试下");

    RefBookRoom StudyRoom => ownStudyRoom ?? RoomManage.getRefBookRoom;

    /// <summary>The position for the board. The game's moves are numbered as the settings ask, those of a variation all, from its first on.</summary>
    public BoardShown Shown(SHOW_ROUND_TYPE numbered, int numberCount) => CurTryStatus == TS_AI_TRY
        ? BoardShown.Of(GetChessData.board, isTry, StudyRoom.GetBoardOpStatus().startRound, SHOW_ROUND_TYPE.ALL_ROUND, numberCount: 0)
        : BoardShown.Of(GetChessData.board, isTry, startRound: 1, numbered, numberCount);

    /// <summary>Begins to try on a fresh copy, or goes back to the game.</summary>
    public void OnClickTry() => ChangeTryStatus(isTry ? TS_LIVE : TS_ORIGIN);

    /// <summary>Begins a variation, or goes back to the copy.</summary>
    public void StopAiStudy() => ChangeTryStatus(IsInVariation ? TS_ORIGIN : TS_AI_TRY);

    public void ChangeTryStatus(TryStatus to)
    {
        if (to == CurTryStatus)
            return;
        if (CurTryStatus == TS_LIVE)
            room().GetChessData().CloneMainbranch(OriginChessdata);
        if (to == TS_AI_TRY)
        {
            OriginChessdata.Clone(AIChessdata);
            ChessdataToRefRoom(AIChessdata);
        }
        Show(to);
    }

    /// <summary>Keeps the moves tried so far, and begins a new variation after them.</summary>
    public void Rebase()
    {
        // After a pass the moves alone do not tell whose turn it is.
        var toMove = GetChessData.board.currStone;
        ChangeTryStatus(TS_AI_TRY);
        if (CurRoundNumInt > GameRound)
            StudyRoom.CopyShownTo(AIChessdata);
        ChessdataToRefRoom(AIChessdata);
        GetChessData.setCurrStone(toMove);
        Changed?.Invoke();
    }

    /// <summary>Shows a variation of the game's record: the one of this number that begins with a round.</summary>
    public void OpenRefbranch(int round, int number)
    {
        if (room().GetChessData().setPiece.GetBranch(round, number, SetPieceData.NormalBranch) is { } stored)
            OpenRefbranch(round, stored);
    }

    /// <summary>Shows a line, to its end, in place of the game's moves from a round on.</summary>
    public void OpenRefbranch(int round, SetPieceBranch line)
    {
        if (!StudyRoom.OpenOldBranchV2(room(), round, line))
            return;
        room().GetChessData().CloneMainbranch(OriginChessdata);
        OriginChessdata.GotoRound(round);
        OriginChessdata.Clone(AIChessdata);
        Show(TS_AI_TRY);
    }

    /// <summary>Tries a move. One that the rules forbid changes nothing.</summary>
    /// <param name="color">None for the colour to move.</param>
    public bool PutStone(int row, int col, StoneColor color = StoneColor.SC_NONE)
    {
        if (!GetChessData.board.CanMoveAt(x: col, y: row))
            return false;
        ChangeTryStatus(TS_AI_TRY);
        StudyRoom.GetBoardOpStatus().currStone = color;
        var result = StudyRoom.PutStoneLocal(x: col, y: row);
        Changed?.Invoke();
        return result == PutStoneResult.PUTSTONE_SUCCESS;
    }

    /// <summary>Goes some moves on, or back for a negative number. A variation is not left.</summary>
    public void Step(int moves)
    {
        if (moves > 0 && GetChessData.IsLastRound)
            TellLastMove();
        GoTo(CurRoundNumInt + moves);
    }

    /// <summary>Shows the position after a move, or the nearest that the line has.</summary>
    public void GoTo(int move)
    {
        GetChessData.GotoRound(Math.Clamp(move, 0, MoveCount) + 1);
        Changed?.Invoke();
    }

    /// <summary>The same from the slider, which says so when it has reached the end.</summary>
    public void SlideTo(int move)
    {
        if (move == MoveCount)
            TellLastMove();
        GoTo(move);
    }

    public static void TellLastMove() => Tips.Show(StrUtil.GetStr("已经是最后一手了"), countdownTime: 1);

    void ChessdataToRefRoom(ChessData record)
    {
        var source = new Room { gameInfo = room().gameInfo };
        record.Clone(source.GetChessData());
        StudyRoom.CreateNewBranchV2(source);
    }

    void Show(TryStatus status)
    {
        CurTryStatus = status;
        Changed?.Invoke();
    }
}
