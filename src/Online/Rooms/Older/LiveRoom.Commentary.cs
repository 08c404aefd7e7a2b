namespace Mochuan.Online;

/// <summary>The commentary board ("RV mode"): the commentator explains on a record of its own, and the viewer may follow.</summary>
public sealed partial class LiveRoom
{
    /// <summary>The broadcast has a commentary board; without one, nothing here has an effect.</summary>
    public bool IsRVModeOpened
    {
        get;
        set
        {
            field = value;
            if (value)
                GetRVModeChessData.Init(gameInfo.rule);
        }
    }

    public ChessData GetRVModeChessData { get; private set; } = new();

    /// <summary>The viewer follows the commentator.</summary>
    public bool IsCurrentShowRVMode { get; private set; }

    /// <summary>The round of the game at which the running explanation starts; null while there is none.</summary>
    public int? ExplainStartRound { get; private set; }

    /// <summary>The round of the game that the commentator looks at while not explaining; 0 is its end.</summary>
    int naviRound;

    public override void reset()
    {
        base.reset();
        (IsRVModeOpened, GetRVModeChessData, IsCurrentShowRVMode, ExplainStartRound, naviRound) = (false, new(), false, null, 0);
    }

    public void RVModeSetPieceFromProto(proto.GameDataSetPieceResponse message) => message.branch.ForEach(GetRVModeChessData.fromProto);

    public bool Viewer_RVModeDoWatchChessOpenEvent() => Change(() => IsCurrentShowRVMode = true);

    public void Viewer_RVModeDoWatchChessCloseEvent()
    {
        IsCurrentShowRVMode = false;
        RVModeShowLiveChessDataBoard(0);
    }

    public bool Viewer_RVModeBeginExplainTryRemote(int remoteRound) => Change(() =>
    {
        ExplainStartRound = remoteRound;
        chessData.CopyMergedTo(GetRVModeChessData, remoteRound);
    });

    public bool Viewer_RVModeEndExplainTryRemote(int remoteRound) => Change(() => (ExplainStartRound, naviRound) = (null, remoteRound));

    /// <summary>The commentator steps through the game.</summary>
    public bool Viewer_RVModeDoNotExplainGotoRoundEvent(int round) => Change(() => naviRound = round);

    /// <summary>The commentator steps through the explanation.</summary>
    public bool Viewer_RVModeDoExplainingGotoRoundEvent(int round) => Change(() => GetRVModeChessData.GotoRound(round));

    /// <summary>A move of the explanation. One that replaces a move of the game makes the explanation start there.</summary>
    public PutStoneResult Viewer_HandleOperatorExplainSetPieceResponse(int x, int y, StoneColor color, int cutToRound)
    {
        var result = IsRVModeOpened ? GetRVModeChessData.PutStoneRemote(x, y, color, cutToRound) : PutStoneResult.PUTSTONE_INVALID;
        if (result == PutStoneResult.PUTSTONE_SUCCESS && cutToRound > 0 && cutToRound < ExplainStartRound)
            Change(() => ExplainStartRound = naviRound = cutToRound);
        return result;
    }

    /// <summary>Shows the game again, at a round or, for one that it does not have, at its end.</summary>
    public void RVModeShowLiveChessDataBoard(int round)
    {
        chessData.GotoRound(round);
        boardOp = new() { active = true };
    }

    /// <summary>Notes what the commentator does, and takes a viewer who follows along.</summary>
    bool Change(Action change)
    {
        if (!IsRVModeOpened)
            return false;
        change();
        if (IsCurrentShowRVMode && ExplainStartRound is { } start)
            boardOp = new() { active = true, isExplicitTrying = true, startRound = start };
        else if (IsCurrentShowRVMode)
            RVModeShowLiveChessDataBoard(naviRound);
        return true;
    }
}
