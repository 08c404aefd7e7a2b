/*
 * Answers what a player may do at this moment, from the game's status and roles, the counting
 * step, the board's mode and whether a request is pending. Nothing here changes the room: methods
 * such as ClickChessboard, Retract and Draw ask first, then act on the kind of right returned. The
 * private tests build on each other, from Plays through MayAsk to MayAct.
 */
using static Mochuan.Rules.Model.SetPutType;

namespace Mochuan.Online;

/// <summary>What players, viewers and the leader of a replay may do.</summary>
public sealed partial class PlayRoom
{
    const int FewestMovesToRetract = 3;

    static long Self => Player.thePlayer.id;

    bool IsCounting => calcStep != CalcSteps.CalcStep_NotYet;
    bool IsMarkingDead => calcStep == CalcSteps.CalcStep_ManualEdit;

    bool Plays(long playerId) => isPlaying && gameInfo.isPlayer(playerId);
    bool MayAsk(long playerId) => Plays(playerId) && !isSendingRequest;
    bool MayAct(long playerId) => MayAsk(playerId) && !IsCounting;
    bool Leads(long playerId) => isReplaying && gameInfo.isOperator(playerId);

    /// <summary>
    /// Keeps "not your turn" apart from a plain refusal, so that a caller such as Retract can hand
    /// the difference on.
    /// </summary>
    SetPutType InTurn(long playerId, SetPutType outOfTurn) => isMyTurn(playerId) ? SPT_CHESS : outOfTurn;

    /// <summary>
    /// During a replay everyone but the leader watches, the other player included.
    /// </summary>
    public override RoomViewType viewType =>
        Leads(Self) ? RoomViewType.RVT_REPLAY : isReplaying || gameInfo.isViewer(Self) ? RoomViewType.RVT_WATCH : RoomViewType.RVT_PLAY;

    public override RoomExitType canExit =>
        Plays(Self) ? RoomExitType.RET_PLAYING : Leads(Self) ? RoomExitType.RET_REPLAYING : RoomExitType.RET_CAN;

    /// <summary>
    /// The order matters: a pending request blocks everything, and counting comes before leading or
    /// turns. A side whose time has run out may not move even in its turn.
    /// </summary>
    public override SetPutType CanSetPutLocal(long playerId) =>
        isSendingRequest ? SPT_INVALID
        : IsCounting ? If(IsMarkingDead, SPT_CLEARDEAD)
        : Leads(playerId) ? (boardOp.isExplainRping ? SPT_REPLAY_REF_POINT : SPT_REPLAY)
        : If(isPlaying && isMyTurn(playerId) && overtimeSide != chessData.currStone);

    public override SetPutType CanNavChessDataLocal(long playerId) =>
        gameInfo.isGameEnd ? SPT_NAVIGATE
        : IsCounting ? SPT_INVALID
        : Leads(playerId) ? SPT_NAVIGATE_REMOTE
        : If(isPlaying && gameInfo.isViewer(playerId), SPT_NAVIGATE);

    /// <summary>
    /// With three moves on the main line, a take-back left and continueStatus set, the player in
    /// turn gets SPT_CHESS and the other SPT_INVALID_RETRACT; with two moves both are refused.
    /// Retract clears continueStatus, which blocks asking again until it is set.
    /// </summary>
    public override SetPutType CanRetractLocal(long playerId) => If(
        MayAct(playerId) && gameInfo is { retractRemaining: > 0, continueStatus: true } && chessData.setPiece.mainBranch.size >= FewestMovesToRetract,
        InTurn(playerId, SPT_INVALID_RETRACT));

    public override SetPutType CanSkipRoundLocal(long playerId) => If(MayAct(playerId), InTurn(playerId, SPT_INVALID_SKIP_ROUND));
    /// <summary>
    /// The rule's permission binds only those playing; others may judge without it, though not
    /// during counting.
    /// </summary>
    public override SetPutType CanJudgeSituationLocal(long playerId) => If(!IsCounting && (gameInfo.rule.allowJudgeSituation || !Plays(playerId)));
    public override SetPutType CanCalculateLocal(long playerId) => If(MayAsk(playerId) && (!IsCounting || IsMarkingDead));
    public SetPutType CanCountLocal(long playerId) => If(MayAsk(playerId) && gameInfo.countStatus);
    public override SetPutType CanEditPrisonerLocal(long playerId) => If(MayAct(playerId));
    public override SetPutType CanGiveUpLocal(long playerId) => If(MayAsk(playerId));
    /// <summary>
    /// Draw uses up one offer and clears drawStatus; OnDraw sets it again when an offer arrives.
    /// </summary>
    public override SetPutType CanDrawLocal(long playerId) => If(MayAct(playerId) && gameInfo is { drawRemaining: > 0, drawStatus: true });
    public override SetPutType CanResearchLocal(long playerId) => If(gameInfo.isViewer(playerId) || !isPlaying);
    public override SetPutType CanBeginReplayLocal(long playerId) => If(gameInfo.isGameEnd && gameInfo.isPlayer(playerId));
    public override SetPutType CanEndReplayLocal(long playerId) => If(Leads(playerId));
    public override SetPutType CanBeginExplainTryLocal(long playerId) => If(Leads(playerId) && boardOp.isNaving, SPT_REPLAY);
    public override SetPutType CanEndExplainTryLocal(long playerId) => If(Leads(playerId) && boardOp.isExplaining, SPT_REPLAY);
    public override SetPutType CanSetInputRefPointLocal(long playerId) => CanEndExplainTryLocal(playerId);
}
