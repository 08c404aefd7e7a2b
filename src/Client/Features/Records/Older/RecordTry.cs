using Mochuan.Client.Features.Chat;
using static Mochuan.Client.Features.Records.RecordFSMStatus;

namespace Mochuan.Client.Features.Records;

/// <summary>The ways through a record in the older scene: along its moves, into moves of the user's own, and along the AI's lines.</summary>
public sealed class RecordTry
{
    const int RecordLeap = 10, TryLeap = 5;

    /// <summary>The moves on the board before the AI's line, or before those tried within it.</summary>
    int TrystartIndex;

    public RecordTry() => Mode.Changed += () => Changed?.Invoke();

    public event Action? Changed;

    public TryMode Mode { get; } = new(() => RoomManage.getChessbookRoom);

    public RecordFSMStatus Status { get; private set; }

    public bool isTry => Status != Read;

    public int curRound => Mode.CurRoundNumInt;

    /// <summary>The AI's line that is on the board, or that is offered for a tried position.</summary>
    public KatagoData? orlenBranch { get; private set; }

    /// <summary>The line, while the board shows the tried position that it begins from.</summary>
    public KatagoData? Offered => Status != ShowOriginalOrlenState && curRound == TrystartIndex ? orlenBranch : null;

    /// <summary>The tried move that carries the number 1; null for the first of them.</summary>
    public int? FirstNumbered => Status is ShowTryOrlenState or TryInTryState ? TrystartIndex + 1 : null;

    public void StartTry()
    {
        if (isTry)
            return;
        Status = TryState;
        Mode.ChangeTryStatus(TryStatus.TS_AI_TRY);
    }

    /// <summary>Opens a variation of the commentary.</summary>
    public void CommentStartTry(ChatInfo variation)
    {
        if (isTry)
            return;
        Mode.OpenRefbranch(variation);
        Status = Mode.isTry ? TryState : Read;
    }

    /// <summary>Leaves the AI's line for a tried position, or else the trying.</summary>
    public void EndTry()
    {
        orlenBranch = null;
        Status = Status == ShowTryOrlenState ? TryState : Read;
        if (isTry)
            Mode.GoTo(TrystartIndex);
        else
            Mode.ChangeTryStatus(TryStatus.TS_LIVE);
    }

    public void PutStone(int row, int col)
    {
        StartTry();
        if (Status is ShowOriginalOrlenState or ShowTryOrlenState)
            (Status, TrystartIndex) = (TryInTryState, curRound);
        TrystartIndex = Math.Min(TrystartIndex, curRound);
        orlenBranch = null;
        Mode.PutStone(row, col);
    }

    /// <summary>Marks the first move of the AI's answer to the tried position.</summary>
    public void ShowTryOrlenPiece(KatagoData line)
    {
        (orlenBranch, TrystartIndex, Status) = (line, curRound, TryState);
        Changed?.Invoke();
    }

    /// <summary>Plays a line of the AI from the position shown.</summary>
    public void CreatOrlenBranch(KatagoData line)
    {
        var status = isTry ? ShowTryOrlenState : ShowOriginalOrlenState;
        StartTry();
        (orlenBranch, TrystartIndex, Status) = (line, curRound, status);
        foreach (var move in line.Pieces)
            if (!Mode.PutStone(move.y, move.x, move.side))
                break;
    }

    public void SpeedUpForward() => Mode.GoTo(curRound + (isTry ? TryLeap : RecordLeap));

    public void SpeedUpBackward()
    {
        if (isTry)
            ToFirstStep();
        else
            Mode.GoTo(curRound - RecordLeap);
    }

    /// <summary>Back to where the record, the trying or the AI's line for a tried position begins.</summary>
    public void ToFirstStep()
    {
        var move = Status == ShowTryOrlenState ? TrystartIndex : isTry ? Mode.GameRound : 0;
        if (Status == ShowTryOrlenState)
            Status = TryState;
        Mode.GoTo(move);
    }

    public void ToLastStep() => Mode.GoTo(Mode.MoveCount);
}
