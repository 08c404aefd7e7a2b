namespace Mochuan.Online;

/// <summary>After the game one player leads the others through the record and tries moves; the game as played is kept apart.</summary>
public sealed partial class PlayRoom
{
    readonly ChessData replayBaseChessData = new();

    /// <summary>The leader has put a stone that the server has not reported yet.</summary>
    bool isPutStone;

    public override bool isReplaying => gameInfo.status == GameStatus.GS_REPLAY;

    public override ChessData GetChessDataRemote(bool fromSource) => fromSource ? replayBaseChessData : chessData;

    public void BeginReplayRemote(long playerId)
    {
        if (CanBeginReplayLocal(playerId) == SetPutType.SPT_INVALID)
            return;
        (gameInfo.status, gameInfo.managerId, gameInfo.operatorId) = (GameStatus.GS_REPLAY, playerId, playerId);
        (boardOp, isPutStone) = (new() { active = true }, false);
        chessData.Clone(replayBaseChessData);
    }

    public void EndReplayRemote(long playerId)
    {
        if (!Leads(playerId))
            return;
        gameInfo.resetStatusToLast();
        (gameInfo.managerId, gameInfo.operatorId, boardOp) = (null, null, new());
        replayBaseChessData.Clone(chessData);
    }

    /// <summary>Follows the leader to a round. True when the view moved.</summary>
    public bool GotoRoundRemote(int round) => boardOp.active && (boardOp.isNaving || boardOp.isTrying) && chessData.GotoRound(round);

    /// <summary>The leader begins to try moves; the others go to the round at which that happens.</summary>
    public void BeginExplainTryRemote(int remoteRound)
    {
        if (boardOp.isExplicitTrying)
            return;
        if (!gameInfo.isOperator(Self))
            chessData.GotoRound(remoteRound);
        boardOp.setExplainType(BoardOpTypes.BOT_TRY);
        BeginTry();
    }

    public void EndExplainTryRemote()
    {
        if (boardOp.isExplicitTrying)
            LeaveTry(replayBaseChessData);
    }

    public PutStoneResult ReplayPutStoneLocal(int x, int y)
    {
        var result = boardOp.active ? TryStone(x, y, replayBaseChessData) : PutStoneResult.PUTSTONE_INVALID;
        isPutStone |= result == PutStoneResult.PUTSTONE_SUCCESS;
        return result;
    }

    protected override bool TakeEcho(long uid, GameTime? gametime)
    {
        var echo = isPutStone && Leads(Self);
        isPutStone = false;
        return echo;
    }

    public void SetInputRefPointLocal(BoardOpTypes mode) => SetMode(mode);

    /// <summary>Puts the mode's mark on the move of a round; -1 is the move shown.</summary>
    public bool ReplayAddRefPointLocal(int x, int y, int round = -1) => PutMarkInMode(x, y, round);

    /// <summary>The server tells of a mark, which answers the leader's tap.</summary>
    public bool ReplayAddRefPointRemote(int round, int x, int y, ReferencePointType mark)
    {
        isSendingRequest = false;
        return chessData.SetReferencePoint(x, y, mark, round);
    }
}
