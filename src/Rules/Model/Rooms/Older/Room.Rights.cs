using static Mochuan.Rules.Model.SetPutType;

namespace Mochuan.Rules.Model;

/// <summary>
/// What the user may do in a room: nothing, unless a subclass allows it. The live and the study room declare
/// their answers with <c>new</c>: through a plain Room reference they allow nothing.
/// </summary>
public partial class Room
{
    public virtual RoomType type => RoomType.RT_UNKNOWN;
    public virtual RoomViewType viewType => RoomViewType.RVT_UNKNOWN;
    public virtual RoomStatus Status => RoomStatus.RS_UNKNOWN;
    public virtual RoomExitType canExit => RoomExitType.RET_CAN;

    public virtual SetPutType CanSetPutLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanNavChessDataLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanRetractLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanSkipRoundLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanJudgeSituationLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanCalculateLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanEditPrisonerLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanGiveUpLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanDrawLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanResearchLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanBeginReplayLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanEndReplayLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanBeginExplainTryLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanEndExplainTryLocal(long playerId) => SPT_INVALID;
    public virtual SetPutType CanSetInputRefPointLocal(long playerId) => SPT_INVALID;

    public static bool isErrorSetPutType(SetPutType answer) =>
        answer is SPT_INVALID or SPT_INVALID_SKIP_ROUND or SPT_INVALID_RETRACT or SPT_INVALID_APPLY_CALC;

    protected static SetPutType If(bool allowed, SetPutType answer = SPT_CHESS) => allowed ? answer : SPT_INVALID;
}
